/*
 * Drives LookupSearch without a component, with a fake server that records each text it is asked
 * for. The cases cover paging, typing, searching with and without keeping the result, and lists
 * that are handed in. The last two tests control or overlap the replies, to show which of them may
 * still change the list.
 */
import { type HelpDialogParams, getParamsType } from '../../../services/help-dialog-types';
import { LookupSearch } from './lookup-search';

const rows = (name: string, count: number) => Array.from({ length: count }, (_, index) => ({ cd: `${name}${index + 1}`, nm: '' }));
/**
 * Replies by search text. Any other text, such as "nobody", gets undefined.
 */
const results: Record<string, ReturnType<typeof rows>> = { '': rows('A', 40), b: rows('B', 20) };

async function open({ title = '거래처', bindData = undefined as ReturnType<typeof rows> | undefined } = {}) {
  const asked: string[] = [];
  const load = async ({ P_CODE }: HelpDialogParams) => {
    // Recorded before the reply, so that repeated questions show up.
    asked.push(P_CODE);
    return results[P_CODE];
  };
  const search = new LookupSearch({ title, bindData, params: { P_HELP_ID: 'CUST_INFO', ...getParamsType() } }, load);
  await search.initializeItems();
  // Sums up the list as first and last code: "A1-A15…" is the first 15 of 40 rows with more to
  // come. Undefined means that no list is on show.
  const shown = () => {
    const view = search.itemsView();
    return view && `${view.at(0)?.cd}-${view.at(-1)?.cd}${search.hasMore() ? '…' : ''}`;
  };
  return { search, asked, shown };
}

describe('LookupSearch', () => {
  it.each([
    // typed text, or a key; rows on show, "…" when more follow; the same where a result is kept
    [[], 'A1-A15…'],
    [['Down', 'Down'], 'A1-A40'],
    [['b'], undefined],
    [['b', 'Down', ''], 'A1-A15…'],
    [['Down', 'Down', 'b', 'Enter'], 'B1-B15…'],
    [['Down', 'Down', 'b', 'Enter', 'Down'], 'B1-B20'],
    [['b', 'Enter', ' '], 'A1-A15…', 'B1-B15…'],
    [['b', 'Enter', '', 'Enter'], 'A1-A15…'],
    [['nobody', 'Enter'], undefined],
    [['nobody', 'Enter', ''], 'A1-A15…'],
  ])('after %j shows %s', async (steps, single, multi = single) => {
    // Each sequence runs in both modes on a fresh search. Only where a third value is given do
    // they differ: clearing the text after a search for "b" brings back the first list, or leaves
    // B1 to B15 where the result is kept.
    for (const [keepsResult, expected] of [
      [false, single],
      [true, multi],
    ] as const) {
      const { search, shown } = await open();
      for (const step of steps) {
        if (step === 'Down') search.showMore();
        else if (step === 'Enter') await search.searchItems(keepsResult);
        else search.getItems(step);
      }
      expect(shown()).toBe(expected);
    }
  });

  it('finds companies by code or name without asking the server', async () => {
    const bindData = [
      { cd: 'AB01', nm: '한빛식품' },
      { cd: '2000', nm: 'Cab 유통' },
      { cd: '3000', nm: '새벽' },
    ];
    const { search, asked, shown } = await open({ title: '회사', bindData });
    // "ab" matches the code AB01 and the name "Cab 유통", in either case of the letters.
    for (const text of ['ab', 'AB']) {
      search.getItems(text);
      await search.searchItems();
      expect(shown()).toBe('AB01-2000');
    }
    expect(asked).toEqual([]);
  });

  it('leaves what was found before the first list came', async () => {
    const replies: ((found: ReturnType<typeof rows>) => void)[] = [];
    const search = new LookupSearch(
      { title: '거래처', params: { P_HELP_ID: 'CUST_INFO', ...getParamsType() } },
      () => new Promise((answer) => replies.push(answer)),
    );
    const opening = search.initializeItems();
    search.getItems('b');
    const searching = search.searchItems();
    // The search is answered before the opening request, which was sent first. The 40 rows that
    // come late must not replace the two found.
    replies[1]!(rows('B', 2));
    await searching;
    replies[0]!(rows('A', 40));
    await opening;
    expect(search.itemsView()?.map(({ cd }) => cd)).toEqual(['B1', 'B2']);
  });

  it('asks once for two Enters, and drops rows that answer an earlier text', async () => {
    const { search, asked, shown } = await open();
    search.getItems('b');
    const searches = [search.searchItems(), search.searchItems()];
    // The text changes while the request for "b" is still under way, so its rows no longer fit
    // what is typed.
    search.getItems('bc');
    await Promise.all(searches);
    // The empty text comes from opening the list; both Enters together add a single "b".
    expect(asked).toEqual(['', 'b']);
    expect(shown()).toBeUndefined();
  });
});
