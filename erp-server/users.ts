/*
 * Signs users in and answers their requests about companies, menus, passwords and defaults. The
 * handlers run named-parameter SQL with the request's own fields as parameters, and turn a failed
 * check into a Refusal with a code and a message. A successful user check stores a random token in
 * SESSION, and signedInUser later turns that token back into a user id. Rows in USER_DEFAULT tie
 * users to companies, both for the list offered at sign-in and for the check on later requests.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import type { UserDefault } from '../src/services/env-settings.ts';
import type { Database, Row } from './database.ts';
import { nameOf } from './names.ts';
import { Refusal, type Fields, type Handlers } from './requests.ts';

/** Cheap on purpose: these passwords stand in the README. */
const scryptCost = { N: 1024 };

export function hashPassword(password: string): string {
  // The salt goes into scrypt as its 32 hex digits, not as the 16 bytes behind them. matches
  // passes the same text, so decoding it in one place only would make every stored password fail.
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${scryptSync(password, salt, 32, scryptCost).toString('hex')}`;
}

/**
 * Hashes the given password again with the stored salt and compares the two keys. timingSafeEqual
 * throws on unequal lengths, so the stored key must be 64 hex digits, the 32 bytes that scryptSync
 * is asked for here.
 */
function matches(password: unknown, hash: unknown): boolean {
  const [salt, key] = String(hash).split(':');
  return timingSafeEqual(Buffer.from(key!, 'hex'), scryptSync(String(password ?? ''), salt!, 32, scryptCost));
}

/** The user whom a session token names, in a company that this user may enter. */
export function signedInUser(db: Database, token: unknown, request: Fields): string {
  const session = db.row('SELECT ID_USER FROM SESSION WHERE TOKEN = :token', { token });
  if (!session) throw new Refusal('ERR_99', '로그인 정보가 만료되었습니다. 다시 로그인하시기 바랍니다.');
  // The session is spread last, so its ID_USER replaces one that the request brought along.
  const user = { ...request, ...session };
  if (request['CORP_CODE'] && !db.row('SELECT 1 FROM USER_DEFAULT WHERE CORP_CODE = :CORP_CODE AND ID_USER = :ID_USER', user)) {
    throw new Refusal('ERR_99', '해당 회사에 대한 사용권한이 없습니다.');
  }
  return String(session['ID_USER']);
}

/**
 * The join leaves out companies without a USER_DEFAULT row for the user, the same row that
 * signedInUser asks for.
 */
const companiesOf = `
  SELECT CORP_CODE cd, CORP_NM nm, CORP_CODE || ' · ' || ADDR nmview, MEMB_BUSNPERS_NO
  FROM CORP JOIN USER_DEFAULT USING (CORP_CODE) WHERE ID_USER = :ID_USER ORDER BY CORP_CODE`;

/** Names beside the codes, as the client's headers show them. */
const userDefault = `
  SELECT d.*, d.EMP_CD DEPT_EMP_CD, BIZ_NM, REPSTV_NM, BUSNPLC_REGS_NO, BUSNPLC_ADDR, BUSNPLC_NO, ${[
    nameOf('DEPT_NM'),
    nameOf('EMP_NM', 'EMP_CD', 'DEPT_EMP_NM'),
    nameOf('CUST_NM', 'SALES_CUST_CD', 'SALES_CUST_NM'),
    nameOf('CUST_NM', 'PUR_CUST_CD', 'PUR_CUST_NM'),
    nameOf('UC_TYPE_NM', 'SALES_UC_TYPE', 'SALES_UC_TYPE_NM'),
    nameOf('UC_TYPE_NM', 'PUR_UC_TYPE', 'PUR_UC_TYPE_NM'),
    nameOf('STORAGE_NM', 'IN_STORAGE_CD', 'IN_STORAGE_NM'),
    nameOf('STORAGE_NM', 'OUT_STORAGE_CD', 'OUT_STORAGE_NM'),
    nameOf('FACTORY_NM'),
    nameOf('PRC_NM'),
    nameOf('IA_KIND_NM'),
  ]}
  FROM USER_DEFAULT d JOIN BIZ USING (CORP_CODE, BIZ_CD) WHERE CORP_CODE = :CORP_CODE AND ID_USER = :ID_USER`;

/**
 * Result sets are told apart by position alone, with the settings both first and fifth. A company
 * without any setting counts as unregistered.
 */
function companySettings(db: Database, request: Fields): Row[][] {
  const settings = db.rows('SELECT * FROM SETTING WHERE CORP_CODE = :CORP_CODE', request);
  if (!settings.length) throw new Refusal('ERR_01', '등록되지 않은 회사입니다.');
  return [
    settings,
    db.rows('SELECT BIZ_CD, BIZ_NM FROM BIZ WHERE CORP_CODE = :CORP_CODE', request),
    db.rows(userDefault, request) satisfies UserDefault[],
    db.rows('SELECT BIZ_CD, MAX_CLS_DT FROM CLOSED_MONTH WHERE CORP_CODE = :CORP_CODE', request),
    settings,
  ];
}

export const userHandlers: Handlers = {
  'users/user-check': (db, request) => {
    const user = db.row('SELECT * FROM USER WHERE ID_USER = :ID_USER', request);
    if (!user) throw new Refusal('ERR_01', '등록되지 않은 아이디입니다.');
    if (user['LOCKED_YN'] === '1') throw new Refusal('ERR_02', '사용이 중지된 아이디입니다.');
    if (!matches(request['PW_USER'], user['PASSWORD'])) throw new Refusal('ERR_03', '비밀번호가 올바르지 않습니다.');
    // 24 random bytes give a token of 48 hex digits.
    const token = randomBytes(24).toString('hex');
    db.insert('SESSION', { TOKEN: token, ID_USER: user['ID_USER'] });
    return { token, result: db.rows(companiesOf, request) };
  },

  'users/login': companySettings,
  'common/env-select': companySettings,
  'users/login-check': () => [],

  'users/user-menu-select': (db, request) =>
    db.rows(
      `SELECT MODULE_NM, MENU_NM, MENU_CD FROM MENU
       WHERE instr((SELECT MODULES FROM USER WHERE ID_USER = :ID_USER), MODULE_NM) ORDER BY MENU.rowid`,
      request,
    ),

  'users/user-pwchange': (db, request) => {
    const user = db.row('SELECT PASSWORD FROM USER WHERE ID_USER = :ID_USER', request);
    if (!matches(request['PW_USER'], user?.['PASSWORD'])) throw new Refusal('ERR_01', '기존 비밀번호가 올바르지 않습니다.');
    // The hash comes after the spread, so no request field of that name can replace it.
    // hashPassword draws a new salt each time.
    db.run('UPDATE USER SET PASSWORD = :hash WHERE ID_USER = :ID_USER', { ...request, hash: hashPassword(String(request['NEW_PW_USER'])) });
    return [];
  },

  'users/user-default-info': (db, request) => {
    db.run(
      `UPDATE USER_DEFAULT SET DEPT_CD = :DEPT_CD, EMP_CD = :EMP_CD, IN_STORAGE_CD = :IN_STORAGE_CD, OUT_STORAGE_CD = :OUT_STORAGE_CD
       WHERE CORP_CODE = :CORP_CODE AND ID_USER = :ID_USER`,
      request,
    );
    return [];
  },
};
