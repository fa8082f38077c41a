import { spawnSync } from 'node:child_process';

/** Runs a command of the project (node_modules/.bin is on the path) with its output on the screen. True when it went well. */
export const runCommand = (command: string, ...args: string[]): boolean => spawnSync(command, args, { stdio: 'inherit' }).status === 0;
