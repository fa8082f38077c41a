/** The places by which stock is kept, and the columns with their names. */
export const inquiryPlaces = {
  storageInfo: { kind: 'storage', label: '창고', column: 'STORAGE_NM' },
  lctInfo: { kind: 'location', label: '장소', column: 'LCT_NM' },
  factoryInfo: { kind: 'factory', label: '공장', column: 'FACTORY_NM' },
  prcInfo: { kind: 'process', label: '공정', column: 'PRC_NM' },
  wksInfo: { kind: 'station', label: '작업장', column: 'WKS_NM' },
} as const;

export type StockPlace = keyof typeof inquiryPlaces;

export interface StockInquiryDeclaration {
  title: string;
  path: string;
  /** Each lies in the one before it. */
  places: readonly StockPlace[];
  /** The first one tells the stock of the first place, the next one also that of the second, and so on. */
  modes: readonly { label: string; GUBUN: string }[];
}
