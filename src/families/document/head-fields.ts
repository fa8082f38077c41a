import type { HeadField } from './document-declaration';

/** Code and name of a head field, as its lookup gave them. */
export interface Picked {
  cd: string;
  nm: string;
}

export const notPicked: Picked = { cd: '', nm: '' };

/**
 * A code as a record brings it. Not every record has names, nor all codes: the same code keeps its name, and without one all stays. A name
 * without a code is shown all the same.
 */
export function pickedOf<Known extends Picked>(code: string | null | undefined, nm: string | undefined, known: Known): Known | Picked {
  const cd = code === undefined ? known.cd : (code ?? '');
  const isKnown = cd === known.cd && (known.nm || !nm);
  return isKnown ? known : { cd, nm: nm || cd };
}

/** The department and employee that go with a business unit are copied into its documents. */
export interface PickedBiz extends Picked {
  DEPT_EMP_CD?: string;
}

export const pickedBiz = (record: { BIZ_CD?: string; BIZ_NM?: string; DEPT_EMP_CD?: string }, known: PickedBiz = notPicked): PickedBiz => ({
  ...pickedOf(record.BIZ_CD, record.BIZ_NM, known),
  DEPT_EMP_CD: record.DEPT_EMP_CD ?? known.DEPT_EMP_CD,
});

/** A page adds when the field is locked. */
export const picField: HeadField<{ picInfo: Picked }> = {
  name: 'picInfo',
  label: '담당자',
  control: 'lookup',
  clearable: true,
  lookup: ({ controlhelper }) => controlhelper.SetPicDialog(),
};
