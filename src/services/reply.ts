/** What every reply of the server has in common. */
export interface Reply<Row = Record<string, unknown>> {
  /** "" when the request succeeded; each request has its own codes. */
  errorcode: string;
  /** The server's own words for a failure, shown as they are. */
  errorMsg: string;
  /** Null where the server has nothing to list. */
  result: Row[] | null;
  /** Only in the reply of the user check. */
  token?: string;
}

/**
 * How a request ended: with a reply, whatever its code says, or on the way, with a text for the user. Unless it is
 * `unsent`, nobody knows then whether the server has done what was asked.
 */
export type Outcome<R = Reply> = { reply: R; failure?: undefined } | { reply?: undefined; failure: string; unsent?: true };
