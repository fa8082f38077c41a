import { spawnSync } from 'node:child_process';

// Commands of the project (node_modules/.bin is on the path). Both ways give true when all went well.

/** With its output on the screen. */
export const runCommand = (command: string, ...args: string[]): boolean => spawnSync(command, args, { stdio: 'inherit' }).status === 0;

/** With its output on the screen only when it failed. */
export function runQuietly(command: string, ...args: string[]): boolean {
  const { status, stdout, stderr } = spawnSync(command, args, { encoding: 'utf8', maxBuffer: Infinity });
  if (status !== 0) console.error(stdout, stderr);
  return status === 0;
}
