import type { ControlHelper } from '../services/control-helper';
import type { LookupRow, MultiLookupResult } from '../services/help-dialog-types';
import type { HeadField } from './document/document-declaration';
import { type Picked, notPicked } from './document/head-fields';
import { type Criterion, defaultBiz, endsInConsonant, missingText, sentOf } from './document-list/criteria';

/** How each kind of place is looked up: in those around it, the outermost first. */
const lookups = {
  biz: (dialogs, _around, multi) => dialogs.SetBizDialog(multi),
  storage: (dialogs, [biz = ''], multi) => dialogs.SetStorageDialog(biz, multi),
  location: (dialogs, [biz = '', storage = ''], multi) => dialogs.SetLctDialog(biz, storage, multi),
  factory: (dialogs, [biz = ''], multi) => dialogs.SetFactoryDialog(biz, multi),
  process: (dialogs, [biz = '', factory = ''], multi) => dialogs.SetPrcDialog(biz, factory, multi),
  station: (dialogs, [biz = '', factory = '', process = ''], multi) => dialogs.SetWksDialog(biz, factory, process, multi),
} satisfies Record<
  string,
  (dialogs: ControlHelper, around: string[], multi: boolean) => Promise<LookupRow | MultiLookupResult | undefined>
>;

/** What the server calls their codes. */
const columns = {
  biz: 'BIZ_CD',
  storage: 'STORAGE_CD',
  location: 'LCT_CD',
  factory: 'FACTORY_CD',
  process: 'PRC_CD',
  station: 'WKS_CD',
} satisfies Record<keyof typeof lookups, string>;

interface Place<Name> {
  kind: keyof typeof lookups;
  label: string;
  /** The place that it lies in. */
  in?: Name;
  /** What messages call it, where that isn't its label. */
  word?: string;
  /** Element id: only a criterion that has one is framed by a warning. */
  id?: string;
  /** A list can't be searched without it, as without the outermost place. */
  required?: boolean;
}

/**
 * Places that lie in one another, by the names of their fields: a warehouse in a business unit, a location in a warehouse. Each is
 * looked up in those around it, and when another one is chosen, what lay in the old one is emptied.
 */
type Places<Name extends string> = Readonly<Record<Name, Place<NoInfer<Name>>>>;

/** Not every company divides its places so far. */
const finest: Partial<Record<Place<string>['kind'], 'LCT_YN' | 'WKS_YN'>> = { location: 'LCT_YN', station: 'WKS_YN' };

/** As fields of a document's head: all places around one are chosen before it. Only the finest ones can be left out. */
export const headPlaces = <Name extends string>(places: Places<Name>): Record<Name, HeadField<Record<Name, Picked>>> =>
  fieldsOf(places, (name, { kind, label }) => {
    const outer = around(places, name);
    const setting = finest[kind];
    return {
      name,
      label,
      control: 'lookup',
      ...(setting ? { setting, clearable: true } : { required: true }),
      needs: outer.map((field) => ({ field, message: firstChoose(places[field]) })),
      lookup: ({ controlhelper, head }) =>
        lookups[kind](
          controlhelper,
          outer.map((field) => head()[field].cd),
          false,
        ) as Promise<LookupRow | undefined>,
      follow: () => emptied(places, name),
    };
  });

/** As criteria of a list: those that aren't required only narrow the search, and nothing waits for them. */
export const placeCriteria = <Name extends string>(places: Places<Name>): Record<Name, Criterion> =>
  fieldsOf(places, (name, { kind, label, id }) => {
    const outer = around(places, name);
    const isRequired = (place: Name): boolean => !places[place].in || !!places[place].required;
    return {
      name,
      label,
      id,
      field: columns[kind],
      ...(kind === 'biz' && { start: defaultBiz }),
      control: 'lookup',
      needs: outer.filter(isRequired).map((field) => ({ field, message: firstChoose(places[field]) })),
      ...(isRequired(name) ? { required: true, missing: missingText(label) } : { clearable: true }),
      lookup: (controlhelper, criteria) =>
        lookups[kind](
          controlhelper,
          outer.map((field) => sentOf(criteria[field])),
          true,
        ),
      follow: () => emptied(places, name),
    };
  });

function fieldsOf<Name extends string, Field>(
  places: Places<Name>,
  fieldOf: (name: Name, place: Place<Name>) => Field,
): Record<Name, Field> {
  return Object.fromEntries(namesOf(places).map((name) => [name, fieldOf(name, places[name])])) as Record<Name, Field>;
}

const namesOf = <Name extends string>(places: Places<Name>): Name[] => Object.keys(places) as Name[];

function around<Name extends string>(places: Places<Name>, name: Name): Name[] {
  const outer = places[name].in;
  return outer ? [...around(places, outer), outer] : [];
}

function emptied<Name extends string>(places: Places<Name>, name: Name): Partial<Record<Name, Picked>> {
  const inner = namesOf(places).filter((other) => around(places, other).includes(name));
  return Object.fromEntries(inner.map((field) => [field, notPicked])) as Partial<Record<Name, Picked>>;
}

const firstChoose = ({ label, word = label }: Place<string>): string => `${word}${endsInConsonant(word) ? '을' : '를'} 먼저 입력하세요.`;
