import { partOf, type Raw } from '../../shared/library/cleaning.ts';

/** What came over a socket. Null for what is no JSON. */
export function parseMessage(text: string): Raw | null {
  try {
    return partOf(JSON.parse(text));
  } catch {
    return null;
  }
}
