import { existsSync, globSync, statSync, utimesSync } from 'node:fs';
import { runQuietly } from './run-command.ts';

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
  const begin = new Date();
  if (!runQuietly('npm', 'run', '--silent', 'build')) return false;
  // What was saved during the build may not be in it.
  utimesSync(manifest, begin, begin);
  return true;
}
