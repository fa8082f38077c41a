/*
 * Builds the SQL schema of the books and fills new ones with the demo's data. The base tables take
 * their column names from the first row of the seed data, those of a company from the first
 * company, so that row has to exist and name the columns. Books that already exist are opened
 * without being filled again.
 */
import { createTable, Database } from './database.ts';
import { documentSchema } from './documents.ts';
import { documentKinds } from './kinds/kinds.ts';
import { serialSchema } from './serials.ts';
import { floorView, movementView } from './stock.ts';
import { tellStory } from './story.ts';
import { hashPassword } from './users.ts';
import { companies, menu, users } from './world.ts';

const schema = [
  createTable('SESSION', ['TOKEN', 'ID_USER'], 'PRIMARY KEY (TOKEN)'),
  createTable('USER', Object.keys(users[0]!)),
  createTable('MENU', Object.keys(menu[0]!)),
  ...Object.entries(Object.values(companies)[0]!).map(([name, rows]) => createTable(name, ['CORP_CODE', ...Object.keys(rows[0]!)])),
  // A month counts from today, so that the demo never grows old.
  `CREATE VIEW CLOSED_MONTH AS
     SELECT CORP_CODE, BIZ_CD, strftime('%Y%m', 'now', 'localtime', 'start of month', -CLOSED_MONTHS || ' months') MAX_CLS_DT FROM BIZ;`,
  'CREATE TABLE COUNTER (CORP_CODE TEXT, STEM TEXT, LAST INTEGER, PRIMARY KEY (CORP_CODE, STEM));',
  ...documentKinds.map(documentSchema),
  movementView(documentKinds),
  floorView,
  serialSchema,
].join('\n');

/** The server's books: those that the file holds, or new ones in which the demo's world has just begun. */
export function openBooks(file: string | undefined): Database {
  const db = new Database(file, schema, JSON.stringify([users, menu, companies]));
  if (db.isNew) db.transaction(() => fill(db));
  return db;
}

function fill(db: Database): void {
  for (const user of users) db.insert('USER', { ...user, PASSWORD: hashPassword(user['PASSWORD']!) });
  for (const entry of menu) db.insert('MENU', entry);
  for (const [CORP_CODE, tables] of Object.entries(companies)) {
    // The rows carry no company code of their own; it is added here to match the column that the
    // schema puts first.
    for (const [name, rows] of Object.entries(tables)) for (const row of rows) db.insert(name, { CORP_CODE, ...row });
  }
  // Has to come last, as the story looks up items, price types and stock in the tables just
  // filled.
  tellStory(db);
}
