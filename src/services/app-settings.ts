/** What an installer sets for a site, in `settings.json`. The same file goes into the native shell and the content manifest. */
export interface AppSettings {
  /** Address of the company's server: scheme, host and port. Empty: the address that the client itself came from. */
  serverUrl: string;
  /** Public key of the site: devices take content updates that are signed with its private key. Empty: none. */
  updateKey: string;
  /** Seconds that the client waits for a reply. */
  timeOut: number;
  /** Business numbers of the companies that print receipts. */
  RECEIPT_PRINT_BUSNPERS_NO_LIST: string[];
}

export const appSettings: AppSettings = { serverUrl: '', updateKey: '', timeOut: 20, RECEIPT_PRINT_BUSNPERS_NO_LIST: [] };

export async function loadAppSettings(): Promise<void> {
  const response = await fetch('settings.json');
  Object.assign(appSettings, await response.json());
  appSettings.timeOut ||= 20;
  appSettings.serverUrl = appSettings.serverUrl.replace(/\/+$/, '') || location.origin;
}
