import { AmountCalc, NumberKind, numberOf } from '../services/amount-calc';
import { EnvSettings } from '../services/env-settings';

/** Under which names a kind's lines hold their quantity, price and amounts. */
export interface AmountFields<Line> {
  quantity: keyof Line & string;
  price: keyof Line & string;
  amount: keyof Line & string;
  amountKor: keyof Line & string;
  vat: keyof Line & string;
  sum: keyof Line & string;
}

/** What has to be known of a line besides its numbers. */
interface Taxed {
  VAT_INCLUDE_ST: string;
}

/** Amounts of a line after one of its numbers has changed: the changed fields, ready to be written into it. */
export class LineAmounts<Line extends Taxed> {
  private readonly fields: AmountFields<Line>;

  constructor(fields: AmountFields<Line>) {
    this.fields = fields;
  }

  /** From quantity × price; `kind` is that of the number just entered, if one was. */
  fromPrice(line: Line, vatType: string, kind: NumberKind = NumberKind.QTY): Partial<Line> {
    const { quantity, price } = this.fields;
    return this.split(numberOf(line[quantity]) * numberOf(line[price]), line, vatType, kind);
  }

  /** From a typed supply amount; quantity and price stay, though they no longer give it. */
  fromAmount(line: Line, vatType: string, amount: number): Partial<Line> {
    return this.split(amount, line, vatType, NumberKind.AMT);
  }

  /** From a typed VAT: only the total follows. */
  fromVat(line: Line, vat: number): Partial<Line> {
    const sum = AmountCalc.convertNumber(
      numberOf(line[this.fields.amount]) + vat,
      EnvSettings.AMT_VAT_SCALE,
      EnvSettings.AMT_VAT_ROUND_TYPE,
    );
    return { [this.fields.vat]: vat, [this.fields.sum]: sum || null } as Partial<Line>;
  }

  private split(total: number, line: Line, vatType: string, kind: NumberKind): Partial<Line> {
    const { AMT, AMT_KOR, VAT, AMT_SUM } = AmountCalc.vatCalc(total, vatType, line.VAT_INCLUDE_ST, kind);
    const { amount, amountKor, vat, sum } = this.fields;
    return { [amount]: AMT, [amountKor]: AMT_KOR, [vat]: VAT, [sum]: AMT_SUM } as Partial<Line>;
  }
}
