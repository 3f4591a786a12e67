const DIGITS = '0123456789abcdefghijklmnopqrstuvwxyz';
/** A key that ends in "0" leaves no room before it. */
const KEY = /^[\da-z]*[1-9a-z]$/;

/**
 * The place of an item in its service, as the digits of a fraction: between two places there is always another, so a move changes one
 * item only, here and on every computer of the church. Keys compare as plain texts. Null stands for the start, or the end.
 */
export function keyBetween(a: string | null, b: string | null): string {
  if (a !== null && b !== null && a >= b) throw new Error(`Position ${a} is not before ${b}`);
  if (b?.startsWith(a ?? '') && /^0*$/.test(b.slice(a?.length))) {
    throw new Error(`There is no position between ${a ?? 'the start'} and ${b}`);
  }
  return middle(a ?? '', b);
}

/** Spread so that they stay short. */
export function keysBetween(a: string | null, b: string | null, count: number): string[] {
  if (count <= 0) return [];
  const before = Math.floor(count / 2);
  const key = keyBetween(a, b);
  return [...keysBetween(a, key, before), key, ...keysBetween(key, b, count - before - 1)];
}

/** Keys for a list in its present order, given those its items had: as many as possible keep theirs. */
export function rekey(old: readonly (string | null)[]): string[] {
  const keys: string[] = [];
  for (const place of [...longestRise(old), old.length]) {
    const kept = old[place] ?? null;
    keys.push(...keysBetween(keys.at(-1) ?? null, kept, place - keys.length));
    if (kept !== null) keys.push(kept);
  }
  return keys;
}

function middle(a: string, b: string | null): string {
  let shared = 0;
  while (b !== null && shared < b.length && (a[shared] ?? '0') === b[shared]) shared++;
  if (b !== null && shared > 0) return b.slice(0, shared) + middle(a.slice(shared), b.slice(shared));

  const low = Math.max(0, DIGITS.indexOf(a.charAt(0)));
  const high = b === null ? DIGITS.length : DIGITS.indexOf(b.charAt(0));
  if (high - low > 1) return DIGITS.charAt(Math.round((low + high) / 2));
  if (b !== null && b.length > 1) return b.charAt(0);
  return DIGITS.charAt(low) + middle(a.slice(1), null);
}

interface Rise {
  key: string;
  place: number;
  before: Rise | undefined;
}

/** The places of the most keys that are in order already. */
function longestRise(keys: readonly (string | null)[]): number[] {
  /** For each length, the rise of it that ends lowest. */
  const rises: Rise[] = [];
  for (const [place, key] of keys.entries()) {
    if (key === null || !KEY.test(key)) continue;
    const length = rises.findLastIndex((rise) => rise.key < key) + 1;
    rises[length] = { key, place, before: rises[length - 1] };
  }
  const places: number[] = [];
  for (let rise = rises.at(-1); rise; rise = rise.before) places.unshift(rise.place);
  return places;
}
