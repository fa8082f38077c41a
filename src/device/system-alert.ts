/** The web view's own message box: it holds everything until the user has closed it. "<br>" breaks a line, as in the app's own. */
export const systemAlert = (message: string): void => window.alert(message.replaceAll('<br>', '\n'));
