/** The places by which stock is kept, and how the server calls them: "STORAGE" of STORAGE_CD and STORAGE_NM. */
export const stockPlaces = {
  storageInfo: { kind: 'storage', label: '창고', column: 'STORAGE' },
  lctInfo: { kind: 'location', label: '장소', column: 'LCT' },
  factoryInfo: { kind: 'factory', label: '공장', column: 'FACTORY' },
  prcInfo: { kind: 'process', label: '공정', column: 'PRC' },
  wksInfo: { kind: 'station', label: '작업장', column: 'WKS' },
} as const;

export type StockPlace = keyof typeof stockPlaces;

export interface StockInquiryDeclaration {
  title: string;
  path: string;
  /** Each lies in the one before it. */
  places: readonly StockPlace[];
  /** The first one tells the stock of the first place, the next one also that of the second, and so on. */
  modes: readonly { label: string; GUBUN: string }[];
}
