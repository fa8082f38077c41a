import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = { appId: 'com.tovi.app', appName: 'ToviApp', webDir: 'dist/client' };

export default config;
