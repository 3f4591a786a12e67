import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';

/** Answers for calls that are not declared so far, by name. */
export type AbsentCalls = Readonly<Record<string, () => unknown>>;

/** Each of the methods of a group is refused by the name of what it belongs to. */
export const absentCalls = (what: PlainKey, group: string, methods: string): AbsentCalls =>
  Object.fromEntries(methods.split(' ').map((method) => [`${group}.${method}`, () => refuse(what)]));

/** "Import PowerPoint: Unavailable" */
export function refuse(what: PlainKey): never {
  const t = mainT();
  throw failure('importMain.fileProblem', { file: t(what), problem: t('describe.unavailable') });
}
