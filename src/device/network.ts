/** What the device says of its connection. "Connected" doesn't promise that the server can be reached. */
export const network = { isConnected: (): boolean => navigator.onLine };
