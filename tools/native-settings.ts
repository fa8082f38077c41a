// Brings the site's settings into the native shell whenever the client is copied there.
import { readFileSync, writeFileSync } from 'node:fs';
import type { AppSettings } from '../src/services/app-settings.ts';

const { serverUrl }: AppSettings = JSON.parse(readFileSync('settings.json', 'utf8'));

if (!serverUrl) console.warn("\n[settings.json] serverUrl is empty: on a device the app needs the address of the company's server.\n");

// A server in the company's own network may do without https; nothing else is ever reached without it.
const plainHost = serverUrl.startsWith('http:') ? new URL(serverUrl).hostname : undefined;
const exception =
  plainHost &&
  `
    <domain-config cleartextTrafficPermitted="true">
        <domain includeSubdomains="false">${plainHost}</domain>
    </domain-config>`;

writeFileSync(
  'android/app/src/main/res/xml/network_security.xml',
  `<?xml version="1.0" encoding="utf-8"?>
<network-security-config>
    <base-config cleartextTrafficPermitted="false" />${exception ?? ''}
</network-security-config>
`,
);
