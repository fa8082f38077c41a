import type { CapacitorConfig } from '@capacitor/cli';
import { readFileSync } from 'node:fs';

const { serverUrl } = JSON.parse(readFileSync('settings.json', 'utf8'));
const isPlainHttp = serverUrl.startsWith('http:');

const config: CapacitorConfig = {
  appId: 'com.tovi.app',
  appName: 'ToviApp',
  webDir: 'dist/client',
  android: {
    // The pages themselves count as https; a server that is set with plain http is reached all the same.
    allowMixedContent: isPlainHttp,
  },
  plugins: {
    // The shell hides it when there is something to see.
    SplashScreen: { launchAutoHide: false },
    // Installs what the client has checked, and never turns to its maker's service.
    CapacitorUpdater: { autoUpdate: 'off', updateUrl: '', channelUrl: '', statsUrl: '', httpsOnly: !isPlainHttp },
  },
};

export default config;
