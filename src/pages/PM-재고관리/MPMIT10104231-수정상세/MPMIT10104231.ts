/*
 * Edits a saved release, opened from its list row.
 */
import { documentPage } from '../../../families/document/document-page';
import { type ReleaseLine, production, release, releaseFromRow } from '../release';
import { releaseSheet } from '../release-lines';

const { kind } = release;

/**
 * `kind` has to follow the spread of `release.edit`, or the one without `MF_TYPE` '2' on new lines
 * would win.
 */
export const MPMIT10104231 = documentPage({
  ...release.edit,
  ...releaseSheet,
  kind: { ...kind, newLine: (): ReleaseLine => ({ ...kind.newLine(), MF_TYPE: '2' }) },
  title: '재고관리 ▶ 생산자재출고수정 ▶ 생산자재출고수정상세',
  labels: ({ MF_SEC_NM }) => [MF_SEC_NM],
  open: releaseFromRow,
  // Reads the first line alone, and counts on there being one.
  fromLines: ([first]) => production.read(first!),
  handBack: ({ etc1 }) => ({ ETC1: etc1 }),
});
