import { Login } from '../pages/login/login';
import type { PageRegistry } from '../services/navigation';

/**
 * Every page and dialog by the name under which it is opened; the business pages by their menu codes, as the server's
 * menu rights name them. A page is loaded when it is first opened, but the sign-in, which comes with the shell.
 */
export const pageRegistry: PageRegistry = {
  LoginPage: async () => Login,
  HomePage: () => import('../pages/home/home').then((file) => file.Home),
  SingleSearchtPage: () => import('../pages/common/singleSearch/single-search').then((file) => file.SingleSearch),
  MultiSearchPage: () => import('../pages/common/multiSearch/multi-search').then((file) => file.MultiSearch),
  DetailInfotPage: () => import('../pages/common/detailInfo/detail-info').then((file) => file.DetailInfo),
  LotInputHelpPage: () => import('../pages/common/lotInputHelp/lot-input-help').then((file) => file.LotInputHelp),
  BarcodeManualPage: () => import('../pages/common/barcodeManual/barcode-manual').then((file) => file.BarcodeManual),
  BarcodeAutoPage: () => import('../pages/common/barcodeAuto/barcode-auto').then((file) => file.BarcodeAuto),
  CalculatorPage: () => import('../pages/common/calculator/calculator').then((file) => file.Calculator),
  BarcodeQtyHelpPage: () => import('../pages/common/barcodeQtyHelp/barcode-qty-help').then((file) => file.BarcodeQtyHelp),
  PasswdChangePage: () => import('../pages/common/passwdChange/passwd-change').then((file) => file.PasswdChange),
  UserDefaultInfoPage: () => import('../pages/common/UserDefaultInfo/user-default-info').then((file) => file.UserDefaultInfo),

  // 수주
  MPMSL10160000: () => import('../pages/PM-영업관리/MPMSL10160000-수주입력/MPMSL10160000').then((file) => file.MPMSL10160000),
  MPMSL10161000: () => import('../pages/PM-영업관리/MPMSL10161000-수주수정/MPMSL10161000').then((file) => file.MPMSL10161000),
  MPMSL10161100: () => import('../pages/PM-영업관리/MPMSL10161100-수정상세/MPMSL10161100').then((file) => file.MPMSL10161100),
  MPMSL10162000: () => import('../pages/PM-영업관리/MPMSL10162000-수주조회/MPMSL10162000').then((file) => file.MPMSL10162000),
  MPMSL10162100: () => import('../pages/PM-영업관리/MPMSL10162100-조회상세/MPMSL10162100').then((file) => file.MPMSL10162100),

  // 출고
  MPMSL10210000: () => import('../pages/PM-영업관리/MPMSL10210000-출고입력/MPMSL10210000').then((file) => file.MPMSL10210000),
  MPMSL10211000: () => import('../pages/PM-영업관리/MPMSL10211000-출고입력(수주적용)/MPMSL10211000').then((file) => file.MPMSL10211000),
  MPMSL10211100: () => import('../pages/PM-영업관리/MPMSL10211100-수주적용/MPMSL10211100').then((file) => file.MPMSL10211100),
  MPMSL10211110: () => import('../pages/PM-영업관리/MPMSL10211110-수주적용(BARCODE)/MPMSL10211110').then((file) => file.MPMSL10211110),
  MPMSL10212000: () => import('../pages/PM-영업관리/MPMSL10212000-출고입력(검사적용)/MPMSL10212000').then((file) => file.MPMSL10212000),
  MPMSL10212100: () => import('../pages/PM-영업관리/MPMSL10212100-검사적용/MPMSL10212100').then((file) => file.MPMSL10212100),
  MPMSL10212110: () => import('../pages/PM-영업관리/MPMSL10212110-검사적용(BARCODE)/MPMSL10212110').then((file) => file.MPMSL10212110),
  MPMSL10213000: () => import('../pages/PM-영업관리/MPMSL10213000-출고수정/MPMSL10213000').then((file) => file.MPMSL10213000),
  MPMSL10213100: () => import('../pages/PM-영업관리/MPMSL10213100-수정상세/MPMSL10213100').then((file) => file.MPMSL10213100),
  MPMSL10214000: () => import('../pages/PM-영업관리/MPMSL10214000-출고조회/MPMSL10214000').then((file) => file.MPMSL10214000),
  MPMSL10214100: () => import('../pages/PM-영업관리/MPMSL10214100-조회상세/MPMSL10214100').then((file) => file.MPMSL10214100),

  // 발주
  MPMPU10120000: () => import('../pages/PM-구매관리/MPMPU10120000-발주입력/MPMPU10120000').then((file) => file.MPMPU10120000),
  MPMPU10121000: () => import('../pages/PM-구매관리/MPMPU10121000-발주수정/MPMPU10121000').then((file) => file.MPMPU10121000),
  MPMPU10121100: () => import('../pages/PM-구매관리/MPMPU10121100-수정상세/MPMPU10121100').then((file) => file.MPMPU10121100),
  MPMPU10122000: () => import('../pages/PM-구매관리/MPMPU10122000-발주조회/MPMPU10122000').then((file) => file.MPMPU10122000),
  MPMPU10122100: () => import('../pages/PM-구매관리/MPMPU10122100-조회상세/MPMPU10122100').then((file) => file.MPMPU10122100),

  // 입고
  MPMPU10150000: () => import('../pages/PM-구매관리/MPMPU10150000-입고입력/MPMPU10150000').then((file) => file.MPMPU10150000),
  MPMPU10151000: () => import('../pages/PM-구매관리/MPMPU10151000-입고입력(발주적용)/MPMPU10151000').then((file) => file.MPMPU10151000),
  MPMPU10151100: () => import('../pages/PM-구매관리/MPMPU10151100-발주적용/MPMPU10151100').then((file) => file.MPMPU10151100),
  MPMPU10151110: () => import('../pages/PM-구매관리/MPMPU10151110-발주적용(BARCODE)/MPMPU10151110').then((file) => file.MPMPU10151110),
  MPMPU10152000: () => import('../pages/PM-구매관리/MPMPU10152000-입고입력(검사적용)/MPMPU10152000').then((file) => file.MPMPU10152000),
  MPMPU10152100: () => import('../pages/PM-구매관리/MPMPU10152100-검사적용/MPMPU10152100').then((file) => file.MPMPU10152100),
  MPMPU10152110: () => import('../pages/PM-구매관리/MPMPU10152110-검사적용(BARCODE)/MPMPU10152110').then((file) => file.MPMPU10152110),
  MPMPU10153000: () => import('../pages/PM-구매관리/MPMPU10153000-입고수정/MPMPU10153000').then((file) => file.MPMPU10153000),
  MPMPU10153100: () => import('../pages/PM-구매관리/MPMPU10153100-수정상세/MPMPU10153100').then((file) => file.MPMPU10153100),
  MPMPU10154000: () => import('../pages/PM-구매관리/MPMPU10154000-입고조회/MPMPU10154000').then((file) => file.MPMPU10154000),
  MPMPU10154100: () => import('../pages/PM-구매관리/MPMPU10154100-조회상세/MPMPU10154100').then((file) => file.MPMPU10154100),

  // 생산자재출고
  MPMIT10104200: () => import('../pages/PM-재고관리/MPMIT10104200-생산자재출고입력/MPMIT10104200').then((file) => file.MPMIT10104200),
  MPMIT10104210: () =>
    import('../pages/PM-재고관리/MPMIT10104210-생산자재출고입력(청구적용)/MPMIT10104210').then((file) => file.MPMIT10104210),
  MPMIT10104211: () => import('../pages/PM-재고관리/MPMIT10104211-청구적용/MPMIT10104211').then((file) => file.MPMIT10104211),
  MPMIT10104212: () => import('../pages/PM-재고관리/MPMIT10104212-청구적용(BARCODE)/MPMIT10104212').then((file) => file.MPMIT10104212),
  MPMIT10104220: () =>
    import('../pages/PM-재고관리/MPMIT10104220-생산자재출고입력(투입적용)/MPMIT10104220').then((file) => file.MPMIT10104220),
  MPMIT10104221: () => import('../pages/PM-재고관리/MPMIT10104221-투입적용/MPMIT10104221').then((file) => file.MPMIT10104221),
  MPMIT10104230: () => import('../pages/PM-재고관리/MPMIT10104230-생산자재출고수정/MPMIT10104230').then((file) => file.MPMIT10104230),
  MPMIT10104231: () => import('../pages/PM-재고관리/MPMIT10104231-수정상세/MPMIT10104231').then((file) => file.MPMIT10104231),
  MPMIT10104240: () => import('../pages/PM-재고관리/MPMIT10104240-생산자재출고조회/MPMIT10104240').then((file) => file.MPMIT10104240),
  MPMIT10104241: () => import('../pages/PM-재고관리/MPMIT10104241-조회상세/MPMIT10104241').then((file) => file.MPMIT10104241),

  // 재고이동
  MPMIT10540000: () => import('../pages/PM-재고관리/MPMIT10540000-재고이동입력/MPMIT10540000').then((file) => file.MPMIT10540000),
  MPMIT10541000: () => import('../pages/PM-재고관리/MPMIT10541000-재고이동수정/MPMIT10541000').then((file) => file.MPMIT10541000),
  MPMIT10541100: () => import('../pages/PM-재고관리/MPMIT10541100-수정상세/MPMIT10541100').then((file) => file.MPMIT10541100),
  MPMIT10542000: () => import('../pages/PM-재고관리/MPMIT10542000-재고이동조회/MPMIT10542000').then((file) => file.MPMIT10542000),
  MPMIT10542100: () => import('../pages/PM-재고관리/MPMIT10542100-조회상세/MPMIT10542100').then((file) => file.MPMIT10542100),

  // 재고조정, 재고조회
  MPMIT10309500: () => import('../pages/PM-재고관리/MPMIT10309500-재고조회/MPMIT10309500').then((file) => file.MPMIT10309500),
  MPMIT10520000: () => import('../pages/PM-재고관리/MPMIT10520000-재고조정입력/MPMIT10520000').then((file) => file.MPMIT10520000),
  MPMIT10521000: () => import('../pages/PM-재고관리/MPMIT10521000-재고조정수정/MPMIT10521000').then((file) => file.MPMIT10521000),
  MPMIT10521100: () => import('../pages/PM-재고관리/MPMIT10521100-수정상세/MPMIT10521100').then((file) => file.MPMIT10521100),
  MPMIT10522000: () => import('../pages/PM-재고관리/MPMIT10522000-재고조정조회/MPMIT10522000').then((file) => file.MPMIT10522000),
  MPMIT10522100: () => import('../pages/PM-재고관리/MPMIT10522100-조회상세/MPMIT10522100').then((file) => file.MPMIT10522100),

  // 작업실적
  MPTSM10200000: () => import('../pages/PD-생산관리/MPTSM10200000-작업실적입력/MPTSM10200000').then((file) => file.MPTSM10200000),
  MPTSM10201000: () => import('../pages/PD-생산관리/MPTSM10201000-작업실적입력(지시적용)/MPTSM10201000').then((file) => file.MPTSM10201000),
  MPTSM10201100: () => import('../pages/PD-생산관리/MPTSM10201100-지시적용/MPTSM10201100').then((file) => file.ProductionResultFromOrder),
  MPTSM10202000: () => import('../pages/PD-생산관리/MPTSM10202000-작업실적수정/MPTSM10202000').then((file) => file.MPTSM10202000),
  MPTSM10202100: () => import('../pages/PD-생산관리/MPTSM10202100-수정상세/MPTSM10202100').then((file) => file.MPTSM10202100),
  MPTSM10203000: () => import('../pages/PD-생산관리/MPTSM10203000-작업실적조회/MPTSM10203000').then((file) => file.MPTSM10203000),
  MPTSM10203100: () => import('../pages/PD-생산관리/MPTSM10203100-조회상세/MPTSM10203100').then((file) => file.MPTSM10203100),

  // 출고반품
  MPMSL10370000: () => import('../pages/PM-영업관리/MPMSL10370000-출고반품입력/MPMSL10370000').then((file) => file.MPMSL10370000),
  MPMSL10371000: () => import('../pages/PM-영업관리/MPMSL10371000-출고반품입력(출고적용)/MPMSL10371000').then((file) => file.MPMSL10371000),
  MPMSL10371100: () => import('../pages/PM-영업관리/MPMSL10371100-출고적용/MPMSL10371100').then((file) => file.MPMSL10371100),
  MPMSL10372000: () => import('../pages/PM-영업관리/MPMSL10372000-출고반품수정/MPMSL10372000').then((file) => file.MPMSL10372000),
  MPMSL10372100: () => import('../pages/PM-영업관리/MPMSL10372100-수정상세/MPMSL10372100').then((file) => file.MPMSL10372100),
  MPMSL10373000: () => import('../pages/PM-영업관리/MPMSL10373000-출고반품조회/MPMSL10373000').then((file) => file.MPMSL10373000),
  MPMSL10373100: () => import('../pages/PM-영업관리/MPMSL10373100-조회상세/MPMSL10373100').then((file) => file.MPMSL10373100),

  // 입고반품
  MPMPU10270000: () => import('../pages/PM-구매관리/MPMPU10270000-입고반품입력/MPMPU10270000').then((file) => file.MPMPU10270000),
  MPMPU10271000: () => import('../pages/PM-구매관리/MPMPU10271000-입고반품입력(입고적용)/MPMPU10271000').then((file) => file.MPMPU10271000),
  MPMPU10271100: () => import('../pages/PM-구매관리/MPMPU10271100-입고적용/MPMPU10271100').then((file) => file.MPMPU10271100),
  MPMPU10272000: () => import('../pages/PM-구매관리/MPMPU10272000-입고반품수정/MPMPU10272000').then((file) => file.MPMPU10272000),
  MPMPU10272100: () => import('../pages/PM-구매관리/MPMPU10272100-수정상세/MPMPU10272100').then((file) => file.MPMPU10272100),
  MPMPU10273000: () => import('../pages/PM-구매관리/MPMPU10273000-입고반품조회/MPMPU10273000').then((file) => file.MPMPU10273000),
  MPMPU10273100: () => import('../pages/PM-구매관리/MPMPU10273100-조회상세/MPMPU10273100').then((file) => file.MPMPU10273100),

  // 작업자 실적, 생산재고
  MPTQT30200000: () => import('../pages/PD-생산관리/MPTQT30200000-생산재고조회/MPTQT30200000').then((file) => file.MPTQT30200000),
  MPTSM10204000: () => import('../pages/PD-생산관리/MPTSM10204000-작업실적등록(작업자)/MPTSM10204000').then((file) => file.MPTSM10204000),
  MPTSM10204100: () => import('../pages/PD-생산관리/MPTSM10204100-작업실적등록(상세)/MPTSM10204100').then((file) => file.MPTSM10204100),

  // SERIAL
  MPMMS1010000: () => import('../pages/PM-SERIAL관리/MPMMS1010000-SERIAL입출고처리/MPMMS1010000').then((file) => file.MPMMS1010000),
  MPMMS1011000: () => import('../pages/PM-SERIAL관리/MPMMS1011000-조회상세/MPMMS1011000').then((file) => file.MPMMS1011000),
  MPMMS1011100: () => import('../pages/PM-SERIAL관리/MPMMS1011100-serial입출고처리/MPMMS1011100').then((file) => file.MPMMS1011100),
};
