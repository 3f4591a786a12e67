/** Semitones above C. */
export const NATURALS: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** By pitch from C. Every key has this one spelling. */
export const MAJOR_KEYS: readonly string[] = ['C', 'Db', 'D', 'Eb', 'E', 'F', 'F#', 'G', 'Ab', 'A', 'Bb', 'B'];
export const MINOR_KEYS: readonly string[] = ['Cm', 'C#m', 'Dm', 'Ebm', 'Em', 'Fm', 'F#m', 'Gm', 'G#m', 'Am', 'Bbm', 'Bm'];

const KEY_NAME = /^([A-G])([#b]?)(m?)$/;
const DIRECTIVE_KEY = /\{\s*key\s*:\s*([A-G][#b]?m?)\s*\}/i;
/** `[Cmaj7]` is major. */
const FIRST_CHORD = /\[([A-G][#b]?(?:m(?!aj))?)/;

export function parseKey(name: string): { pitch: number; minor: boolean } | null {
  const [, letter, accidental, minor] = KEY_NAME.exec(name.trim()) ?? [];
  const natural = NATURALS[letter ?? ''];
  if (natural === undefined) return null;
  const shift = { '#': 1, b: -1 }[accidental ?? ''] ?? 0;
  return { pitch: (natural + shift + 12) % 12, minor: minor === 'm' };
}

export const isKey = (name: string): boolean => parseKey(name) !== null;

/** In its one spelling; what is no key stays as it is. */
export function normaliseKey(name: string): string {
  const trimmed = name.trim();
  const key = parseKey(trimmed.charAt(0).toUpperCase() + trimmed.slice(1));
  return (key && (key.minor ? MINOR_KEYS : MAJOR_KEYS)[key.pitch]) ?? trimmed;
}

/** As written in the chords, else that of the first chord. */
export function songKeyOf(sections: readonly { chords?: string }[]): string | null {
  const charts = sections.map(({ chords }) => chords ?? '').join('\n');
  const name = DIRECTIVE_KEY.exec(charts)?.[1] ?? FIRST_CHORD.exec(charts)?.[1];
  return name ? normaliseKey(name) : null;
}
