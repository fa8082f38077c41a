import { defineConfig } from '@playwright/test';
import { chromiumPath } from './tools/browser.ts';

// The demo server counts its days as the browser does: in Seoul a month begins nine hours earlier than on a machine that keeps UTC.
process.env['TZ'] = 'Asia/Seoul';

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/build-client.ts',
  outputDir: 'test-results/journeys',
  fullyParallel: true,
  // A journey is as long as its user's, and the machine may be busy.
  timeout: 90_000,
  // A machine that stalls may do so for longer than a journey waits.
  retries: 1,
  expect: { timeout: 10_000 },
  forbidOnly: Boolean(process.env['CI']),
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  use: {
    // What can't be tapped by then never will be: the journey says so, and needn't run out first.
    actionTimeout: 40_000,
    // The smallest screen that the devices in use have.
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    isMobile: true,
    locale: 'ko-KR',
    timezoneId: process.env['TZ'],
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
    launchOptions: { executablePath: chromiumPath() },
  },
});
