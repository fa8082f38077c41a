/** The web view's own message box: it holds everything until the user has closed it. */
export const systemAlert = (message: string): void => window.alert(message);
