/** One field of what song pages write over the lyrics: "Key: G", "Capo 2", "72 bpm", "4/4", "Words by J. Doe". */
const FIELD = new RegExp(
  `^(?:${[
    'key ?(?::|=|of)? ?[a-g][#b♯♭]? ?m? ?(?:major|minor)?',
    String.raw`capo ?[:=]? ?\d{1,2}`,
    String.raw`(?:tempo|bpm) ?[:=]? ?\d{2,3} ?(?:bpm)?`,
    String.raw`time(?: ?signature)? ?[:=]? ?\d{1,2} ?/ ?\d{1,2}`,
    String.raw`(?:words(?: ?(?:and|&) ?music)?|music|arr(?:anged)?\.?|author|writers?) ?(?:by\b|[:=]).+`,
  ].join('|')})$`,
  'i',
);
const WRITER = /^(?:words(?: ?(?:and|&) ?music)?|author|writers?) ?(?:by\b)? ?[:=-]? ?(.+)$/i;
/** Fields stand behind a bar or a semicolon, or begin with their name; "72 bpm" is one. */
const BETWEEN_FIELDS = / ?[|;] ?| (?=(?:key|capo|tempo|bpm(?= ?[:=]? ?\d)|time)\b)/i;

const FIRST_WORD = /^(?:[|;] ?)*(?:key|capo|tempo|bpm|time|words|music|arr|author|writer)/i;

/** For a line that holds nothing but such fields, the writer whom it names. Null for any other line. */
export function metadataLine(line: string): { writer: string | null } | null {
  // Most lines are lyrics.
  if (!FIRST_WORD.test(line)) return null;
  const fields = line
    .split(BETWEEN_FIELDS)
    .map((field) => field.trim())
    .filter(Boolean);
  if (!fields.every((field) => FIELD.test(field))) return null;
  const [writer = null] = fields.flatMap((field) => WRITER.exec(field)?.[1]?.trim() ?? []);
  return { writer };
}
