// The client's own files come from Angular's server, all requests go on to the demo server: "sales/so-save".
export default { '^/[a-z-]+/[a-z-]+(\\?|$)': { target: process.env.ERP_SERVER } };
