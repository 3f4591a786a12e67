import { partOf, type Raw } from '../../shared/library/cleaning.ts';

/** What somebody sent as JSON; null for anything else, such as a page of some server on the way. */
export function jsonRecord(text: string): Raw | null {
  try {
    return partOf(JSON.parse(text));
  } catch {
    return null;
  }
}
