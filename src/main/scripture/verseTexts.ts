import { cleanLine, partOf } from '../../shared/library/cleaning.ts';

/** Longer than any verse. */
const MAX_VERSE = 10_000;

/**
 * The texts of a passage by the service's ids of its verses, such as "JHN.3.16". Notes and the numbers of verses are left out. Null when it
 * has another form.
 */
export function verseTexts(content: unknown): Map<string, string> | null {
  if (!Array.isArray(content)) return null;
  const texts = new Map<string, string>();
  let verse: string | null = null;
  const add = (text: string) => {
    if (verse !== null) texts.set(verse, (texts.get(verse) ?? '') + text);
  };
  const read = (value: unknown) => {
    const { name, type, text, attrs, items } = partOf(value);
    if (name === 'note' || name === 'verse') return;
    const { verseId } = partOf(attrs);
    if (type === 'text' && typeof text === 'string' && typeof verseId === 'string') {
      verse = verseId;
      add(text);
    }
    if (Array.isArray(items)) items.forEach(read);
    // A verse may go on in the next paragraph.
    if (name === 'para') add(' ');
  };
  content.forEach(read);
  return new Map([...texts].map(([id, text]) => [id, cleanLine(text, MAX_VERSE)]));
}
