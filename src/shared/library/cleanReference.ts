import type { PlainKey } from '../../i18n/keys.ts';
import { failure } from '../../i18n/said.ts';

/** Null, or the id of a record that is there; any other fails with `gone`. */
export function cleanReference(value: unknown, exists: (id: string) => boolean, gone: PlainKey): string | null {
  if (value !== null && (typeof value !== 'string' || !exists(value))) throw failure(gone);
  return value;
}
