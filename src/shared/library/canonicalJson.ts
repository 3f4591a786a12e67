import { isRecord } from './cleaning.ts';

/** The same text for the same value, in whatever order its fields were set. */
export function canonicalJson(value: unknown): string {
  return JSON.stringify(value, (_name, part) =>
    isRecord(part) ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1))) : part,
  );
}
