import { expect, test } from '@playwright/test';
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

// It writes the files anew that it compares: a second try would find no difference.
test.describe.configure({ retries: 0 });

test('the native shell holds the plug-ins that the client uses', () => {
  // The two files of android/ that are both committed and written by the tool.
  const pluginLists = () =>
    ['android/capacitor.settings.gradle', 'android/app/capacitor.build.gradle'].map((file) => readFileSync(file, 'utf8'));
  const committed = pluginLists();
  execFileSync('cap', ['sync', 'android'], { stdio: 'pipe' });
  expect(committed, '`npx cap sync android` changes android/: commit that as well').toEqual(pluginLists());
});
