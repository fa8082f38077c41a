import type { HeadField } from './document-declaration';

/** Code and name of a head field, as its lookup gave them. */
export interface Picked {
  cd: string;
  nm: string;
  /** Of a business unit: the code of the employee that is copied into its documents. */
  DEPT_EMP_CD?: string;
}

export const notPicked: Picked = { cd: '', nm: '' };

/**
 * A code as a record brings it. Not every record has names, nor all codes: the same code keeps its name, and without one all stays. A name
 * without a code is shown all the same.
 */
export function pickedOf(code: string | null | undefined, nm: string | undefined, known: Picked): Picked {
  const cd = code === undefined ? known.cd : (code ?? '');
  const isKnown = cd === known.cd && (known.nm || !nm);
  return isKnown ? known : { cd, nm: nm || cd };
}

/** A page adds when the field is locked. */
export const picField: HeadField<{ picInfo: Picked }> = {
  name: 'picInfo',
  label: '담당자',
  control: 'lookup',
  clearable: true,
  lookup: ({ controlhelper }) => controlhelper.SetPicDialog(),
};
