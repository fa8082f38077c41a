import { chromium } from '@playwright/test';
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { runCommand, runQuietly } from './run-command.ts';

/** The Chromium for journeys: the one that CHROMIUM names, else one on the path, else the test tool's own. */
export function chromiumPath(): string | undefined {
  return (
    process.env['CHROMIUM'] || findOnPath('chromium', 'chromium-browser', 'google-chrome') || [chromium.executablePath()].find(isExecutable)
  );
}

/** Installs a browser and Korean fonts where they are missing: Debian's where apt may be used, else the test tool's own browser. */
export function installBrowser(): boolean {
  const packages = [...(chromiumPath() ? [] : ['chromium']), ...(hasKoreanFont() ? [] : ['fontconfig', 'fonts-noto-cjk'])];
  if (packages.length === 0) return true;

  console.log(`Installing ${packages.join(', ')} …`);
  const apt = aptCommand();
  if (apt && runQuietly(...apt, 'update', '-q')) runQuietly(...apt, 'install', '-y', '-q', '--no-install-recommends', ...packages);
  if (!hasKoreanFont()) console.warn('There is no Korean font on this machine: Korean texts show as boxes in the pictures of journeys.');
  return Boolean(chromiumPath()) || runCommand('playwright', 'install', 'chromium');
}

function aptCommand(): [string, ...string[]] | undefined {
  const apt = ['env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get'] as const;
  if (!findOnPath('apt-get')) return undefined;
  if (process.getuid?.() === 0) return [...apt];
  const mayUseSudo = findOnPath('sudo') && spawnSync('sudo', ['-n', 'true']).status === 0;
  return mayUseSudo ? ['sudo', '-n', ...apt] : undefined;
}

/** Other systems than Linux bring their own. */
function hasKoreanFont(): boolean {
  return process.platform !== 'linux' || Boolean(spawnSync('fc-list', [':lang=ko'], { encoding: 'utf8' }).stdout?.trim());
}

function findOnPath(...names: string[]): string | undefined {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable);
}

function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
