import { createHash } from 'node:crypto';
import { mkdirSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';

export type Value = string | number | null;
export type Row = Record<string, Value>;

/** Column names tell what they hold, as everywhere in this system. */
export const holdsNumber = (column: string): boolean => /(QTY|UC|AMT|KOR|SUM|VAT|LINE_NO|RATE|MONTHS)$/.test(column);

/** A thin layer over SQLite: one database for one server, in memory or in a file. */
export class Database {
  readonly isNew: boolean;
  private readonly connection: DatabaseSync;
  private readonly statements = new Map<string, StatementSync>();

  /** `content`: what stands in the tables at first. A file that began with other tables or contents is put aside, so that a demo always shows them. */
  constructor(file: string | undefined, schema: string, content: string) {
    const version = createHash('sha256').update(schema).update(content).digest().readInt32BE();
    this.connection = open(file);
    const kept = this.row('PRAGMA user_version')?.['user_version'];
    if (file && kept !== 0 && kept !== version) {
      this.close();
      const aside = `${file}.${new Date().toISOString().replace(/\D/g, '').slice(0, 14)}`;
      renameSync(file, aside);
      console.log(`The demo's data has changed and begins anew. What was recorded so far is kept in ${aside}`);
      this.connection = open(file);
    }
    this.isNew = this.row('PRAGMA user_version')?.['user_version'] === 0;
    this.defineFunctions();
    if (this.isNew) this.connection.exec(`${schema}; PRAGMA user_version = ${version}`);
  }

  /** Values that the statement doesn't name are ignored, so a request's whole record may be handed over. */
  rows(sql: string, values: object = {}): Row[] {
    return this.prepared(sql).all(bindable(values)) as Row[];
  }

  row(sql: string, values: object = {}): Row | undefined {
    return this.prepared(sql).get(bindable(values)) as Row | undefined;
  }

  /** Tells how many rows it changed. */
  run(sql: string, values: object = {}): number {
    return Number(this.prepared(sql).run(bindable(values)).changes);
  }

  insert(table: string, row: object): void {
    const columns = Object.keys(row);
    this.run(`INSERT INTO ${table} (${columns}) VALUES (${columns.map((column) => `:${column}`)})`, row);
  }

  /** Either everything that `work` writes is kept or nothing. */
  transaction<Result>(work: () => Result): Result {
    this.connection.exec('BEGIN IMMEDIATE');
    try {
      const result = work();
      this.connection.exec('COMMIT');
      return result;
    } catch (error) {
      this.connection.exec('ROLLBACK');
      throw error;
    }
  }

  close(): void {
    this.statements.clear();
    this.connection.close();
  }

  private prepared(sql: string): StatementSync {
    let statement = this.statements.get(sql);
    if (!statement) {
      statement = this.connection.prepare(sql);
      statement.setAllowUnknownNamedParameters(true);
      this.statements.set(sql, statement);
    }
    return statement;
  }

  private defineFunctions(): void {
    const define = (name: string, work: (...values: SQLInputValue[]) => SQLInputValue): void =>
      this.connection.function(name, { deterministic: true, varargs: true }, work);
    // Codes come bare or each followed by "|", behind which is no other. As a criterion (listed), no codes mean no condition.
    const among = (codes: SQLInputValue, code: SQLInputValue): boolean =>
      String(codes).replace(/\|$/, '').split('|').includes(String(code));
    define('among', (codes, code) => Number(!!codes && among(codes, code)));
    define('listed', (codes, code) => Number(!codes || among(codes, code)));
    // A period as criteria have it, with dashes, and a date as records have it, without.
    const plain = (date: SQLInputValue): string => String(date ?? '').replaceAll('-', '');
    define('within', (from, to, date) => Number(plain(from) <= String(date) && String(date) <= (plain(to) || '9')));
    // One of the texts contains the search text, whatever the case.
    define('found', (text, ...texts) =>
      Number(!text || texts.some((one) => String(one).toLowerCase().includes(String(text).toLowerCase()))),
    );
  }
}

export const createTable = (name: string, columns: readonly string[], constraint = ''): string =>
  `CREATE TABLE ${name} (${columns.map((column) => `${column} ${holdsNumber(column) ? 'NUMERIC' : 'TEXT'}`)}${constraint && `, ${constraint}`});\n`;

function open(file: string | undefined): DatabaseSync {
  if (file) mkdirSync(dirname(file), { recursive: true });
  const connection = new DatabaseSync(file ?? ':memory:');
  connection.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL');
  return connection;
}

function bindable(values: object): Record<string, SQLInputValue> {
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, typeof value === 'number' || value === null ? value : String(value ?? '')]),
  );
}
