import { spawnSync } from 'node:child_process';
import { existsSync, globSync, statSync } from 'node:fs';

export const clientFolder = 'dist/client';

const sources = ['src/**', 'public/**', 'tools/content-release.ts', 'settings.json', 'angular.json', 'tsconfig*.json', 'package-lock.json'];

/** Builds the client unless the last build is newer than everything it was made of. */
export function buildClient(): boolean {
  // Written last, so a build that broke off doesn't count.
  const manifest = `${clientFolder}/content.json`;
  const builtAt = existsSync(manifest) ? statSync(manifest).mtimeMs : 0;
  const changed = globSync(sources).some((path) => statSync(path).mtimeMs > builtAt);
  if (!changed) return true;

  console.log('Building the client …');
  const { status, stdout, stderr } = spawnSync('npm', ['run', '--silent', 'build'], { encoding: 'utf8' });
  if (status !== 0) console.error(stdout, stderr);
  return status === 0;
}
