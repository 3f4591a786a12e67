/**
 * What the cleaners of all records share. A cleaner builds a fresh record of the fields that it knows; whatever is missing or
 * of the wrong kind takes its fallback, so none of these rules fails or changes what it was given.
 */
export type Raw = Readonly<Record<string, unknown>>;

export const isRecord = (value: unknown): value is Raw => typeof value === 'object' && value !== null && !Array.isArray(value);

/** A record inside another. What is none reads as an empty one. */
export const partOf = (value: unknown): Raw => (isRecord(value) ? value : {});

export const cleanText = (value: unknown, longest: number): string => (typeof value === 'string' ? cut(value.trim(), longest) : '');

export const cleanOptionalText = (value: unknown, longest: number): string | null => cleanText(value, longest) || null;

/** For what is shown on one line, whatever it was copied from. */
export const cleanLine = (value: unknown, longest: number): string =>
  typeof value === 'string' ? cut(value.replace(/\s+/g, ' ').trim(), longest) : '';

/** Lyrics, notes: their blanks and blank lines mean something. */
export const cleanLines = (value: unknown, longest: number): string =>
  typeof value === 'string' ? cut(withLineFeeds(value), longest) : '';

export const withLineFeeds = (text: string): string => text.replace(/\r\n?/g, '\n');

/** Half a character, such as the first part of an emoji, cannot be stored. */
const cut = (text: string, longest: number): string =>
  text.length > longest ? text.slice(0, longest).replace(/[\ud800-\udbff]$/, '') : text;

export const cleanNumber = (value: unknown, min: number, max: number, fallback: number): number =>
  typeof value === 'number' && Number.isFinite(value) ? Math.min(max, Math.max(min, value)) : fallback;

/** Halves go up, and there is no -0. */
export const roundTo = (value: number, decimals: number): number => Math.round(value * 10 ** decimals) / 10 ** decimals + 0;

export const cleanWhole = (value: unknown, min: number, max: number, fallback: number): number =>
  roundTo(cleanNumber(value, min, max, fallback), 0);

export const cleanBoolean = (value: unknown, fallback: boolean): boolean => (typeof value === 'boolean' ? value : fallback);

export const cleanChoice = <Choice extends string, Fallback>(
  value: unknown,
  choices: readonly Choice[],
  fallback: Fallback,
): Choice | Fallback => choices.find((choice) => choice === value) ?? fallback;

/** `#rrggbb` or `#rrggbbaa`. */
export const cleanColor = (value: unknown, fallback: string): string => matching(/^#(?:[\da-f]{2}){3,4}$/, value, fallback);

/** `#rrggbb` only. */
export const cleanOpaqueColor = (value: unknown, fallback: string): string => matching(/^#[\da-f]{6}$/, value, fallback);

function matching(form: RegExp, value: unknown, fallback: string): string {
  const color = typeof value === 'string' ? value.toLowerCase() : '';
  return form.test(color) ? color : fallback;
}

/** Only the first entries are looked at, however many there are; those that clean to null are dropped. */
export const cleanList = <Entry>(value: unknown, longest: number, clean: (entry: unknown) => Entry | null): Entry[] =>
  Array.isArray(value)
    ? value
        .slice(0, longest)
        .map((entry) => clean(entry))
        .filter((entry) => entry !== null)
    : [];
