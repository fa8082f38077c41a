import type { ApiPaths } from '../src/services/api-paths.ts';
import type { Reply } from '../src/services/reply.ts';
import type { Database } from './database.ts';

type TextsIn<Paths> = Paths extends string ? Paths : { [Key in keyof Paths]: TextsIn<Paths[Key]> }[keyof Paths];
/** The client's own table of paths, so that a misspelt one doesn't compile. */
export type Path = TextsIn<Omit<typeof ApiPaths, 'URL'>>;

/** A request's query or body. `ID_USER` is the user whom the session token names. */
export type Fields = Record<string, string | number | null | undefined>;

export type Handler = (db: Database, request: Fields) => object[] | (Pick<Reply, 'token'> & { result: object[] });
export type Handlers = Partial<Record<Path, Handler>>;

/** Codes come as one text with "|" between them, or behind each. */
export const codesOf = (list: unknown): string[] =>
  String(list ?? '')
    .replace(/\|$/, '')
    .split('|');

/** A refusal that the client understands by its code, and shows or replaces by words of its own. */
export class Refusal extends Error {
  readonly errorcode: string;

  constructor(errorcode: string, errorMsg: string) {
    super(errorMsg);
    this.errorcode = errorcode;
  }
}
