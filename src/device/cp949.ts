const LINE_FEED = 10;

let pairs: Map<string, string> | undefined;

/**
 * A character's bytes in the code of Korean printers: one, or two for Hangul and the like. It is printed as many columns wide.
 * What the code lacks becomes "?", a control character a blank: no text may give the printer orders.
 */
export function cp949(character: string): string {
  if (character < ' ') return ' ';
  if (character <= '~') return character;
  pairs ??= readPairs();
  return pairs.get(character) ?? '?';
}

/** Browsers read this code, but don't write it: all that can be read, turned round, gives the way back. */
function readPairs(): Map<string, string> {
  const bytes: number[] = [];
  for (let lead = 0x81; lead <= 0xfe; lead++) {
    for (let trail = 0x41; trail <= 0xfe; trail++) bytes.push(lead, trail, LINE_FEED);
  }
  const characters = new TextDecoder('euc-kr').decode(new Uint8Array(bytes)).split('\n');
  const found = new Map(characters.map((character, index) => [character, String.fromCharCode(bytes[3 * index]!, bytes[3 * index + 1]!)]));
  found.delete('\ufffd');
  return found;
}
