// All that must hold before a change goes in: lint, unit tests, then journeys in a real browser, which build the client first.
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { installBrowser } from './browser.ts';
import { runCommand } from './run-command.ts';

interface Outcome {
  ok: boolean;
  passed?: number;
  failed?: number;
  skipped?: number;
  /** Passed, but only at the second try. */
  shaky?: string[];
}

const reports = 'test-results';

const checks: Record<string, () => Outcome> = {
  'Lint and format': () => ({ ok: runCommand('npm', 'run', '--silent', 'lint') }),
  'Unit tests': () => {
    const report = `${reports}/unit.json`;
    const ok = runCommand('ng', 'test', '--watch=false', '--quiet', '--reporters=default', '--reporters=json', `--output-file=${report}`);
    const { numPassedTests: passed, numFailedTests: failed, numPendingTests: skipped } = readReport(report);
    return { ok, passed, failed, skipped };
  },
  Journeys: () => {
    const ok = installBrowser() && runCommand('playwright', 'test');
    const { stats = {}, suites = [] } = readReport(`${reports}/journeys.json`);
    const shaky = shakyIn(suites);
    return { ok, passed: (stats.expected ?? 0) + shaky.length, failed: stats.unexpected, skipped: stats.skipped, shaky };
  },
};

rmSync(reports, { recursive: true, force: true });
const totals = { passed: 0, failed: 0, skipped: 0 };
const broken: string[] = [];
const shakyJourneys: string[] = [];
for (const [name, check] of Object.entries(checks)) {
  console.log(`\n── ${name}`);
  const { ok, passed = 0, failed = 0, skipped = 0, shaky = [] } = check();
  shakyJourneys.push(...shaky);
  totals.passed += passed;
  totals.skipped += skipped;
  // A check that broke without a failed test of its own is a failure all the same.
  totals.failed += ok ? failed : Math.max(failed, 1);
  if (!ok) broken.push(name);
}

console.log(broken.length ? `\nFailed: ${broken.join(', ')}` : '');
console.log(
  [
    `${totals.passed} passed`,
    `${totals.failed} failed`,
    ...(totals.skipped ? [`${totals.skipped} skipped`] : []),
    ...(shakyJourneys.length ? [`only at the second try: ${shakyJourneys.join('; ')}`] : []),
  ].join(', '),
);
process.exitCode = broken.length ? 1 : 0;

interface Suite {
  suites?: Suite[];
  specs?: { title: string; tests: { status: string }[] }[];
}

/** A suite is a file, or a group of journeys in it. */
function shakyIn(suites: readonly Suite[]): string[] {
  return suites.flatMap(({ suites: inner = [], specs = [] }) => [
    ...specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky')).map(({ title }) => title),
    ...shakyIn(inner),
  ]);
}

function readReport(path: string) {
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : {};
}
