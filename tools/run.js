// Runs a TypeScript tool of this project on the project's own Node.js, whatever the machine has. What isn't installed yet is installed first,
// so this one file keeps to plain JavaScript and to what Node.js 20 offers.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const bin = join(root, 'node_modules', '.bin');
const node = join(bin, 'node');

if (parseInt(process.versions.node) < 20) stop(`Node.js 20 or newer is needed; this is ${process.version}.`);

if (!isInstalled()) {
  console.log('Installing packages …');
  if ((await run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) !== 0) stop('The packages could not be installed.');
  if (!isInstalled()) stop('The packages are not complete. Does npm run their install scripts (npm config get ignore-scripts)?');
}
process.exitCode = await run(node, process.argv.slice(2));

/** The packages in place are the ones that the lock file names; packages for other kinds of machine may be absent. */
function isInstalled() {
  const installedList = join(root, 'node_modules', '.package-lock.json');
  if (!existsSync(node) || !existsSync(installedList)) return false;
  const installed = packages(installedList);
  return Object.entries(packages(join(root, 'package-lock.json'))).every(
    ([path, { version, optional, devOptional }]) => !path || optional || devOptional || installed[path]?.version === version,
  );
}

function packages(lockFile) {
  return JSON.parse(readFileSync(lockFile, 'utf8')).packages;
}

/** Resolves with the exit code. Whoever stops this process stops what it runs. */
function run(command, args) {
  const env = { ...process.env, PATH: bin + delimiter + process.env.PATH };
  const child = spawn(command, args, { cwd: root, env, stdio: 'inherit' });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => child.kill(signal));
  return new Promise((resolve) => child.on('close', (code) => resolve(code ?? 1)).on('error', () => resolve(1)));
}

function stop(message) {
  console.error(message);
  process.exit(1);
}
