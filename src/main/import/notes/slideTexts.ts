import { mainT } from '../../../i18n/said.ts';
import { findReferences } from './findReferences.ts';

/** Characters, and lines of one slide. */
export const NOTES_LIMITS = { heading: 70, bodyLines: 4, bodyLine: 110, body: 400, slides: 60, title: 90 } as const;

const SHORTEST_HEADING = 12;
/** Where a long heading may end; not inside "3:16–18". */
const HEADING_END = new RegExp(
  String.raw`^(.{${SHORTEST_HEADING},${NOTES_LIMITS.heading}}?)\s*(?:;|[:–—](?!\d)|(?<=\s)-(?=\s)|[.!?,](?=\s))\s*(.+)$`,
);
const SENTENCE_END = /(?<=[.!?])\s+(?=["“‘(]?\p{Lu})/u;

/** Ends with "…" when it is longer, behind a whole word. */
export function clip(text: string, longest: number): string {
  return text.length <= longest ? text : `${whole(text.slice(0, longest - 1)).replace(/\s+\S*$/, '')}…`;
}

/** Without the first half of a character that was cut in two. */
const whole = (text: string): string => text.replace(/[\ud800-\udbff]$/, '');

/** What is too long for a heading goes on in the first line under it. */
export function splitHeading(given: string): { heading: string; rest: string[] } {
  const text = given.replace(/\s+/g, ' ').trim();
  if (text.length <= NOTES_LIMITS.heading) return { heading: text, rest: [] };
  const [, heading, rest] = HEADING_END.exec(text) ?? [];
  return heading && rest ? { heading, rest: [rest] } : { heading: clip(text, NOTES_LIMITS.heading), rest: [text] };
}

/** A long text sentence by sentence; a long sentence in pieces. */
export function wrapSentences(text: string, longest: number): string[] {
  if (text.length <= longest) return text ? [text] : [];
  return text.split(SENTENCE_END).flatMap((sentence) => cutSentence(sentence, longest));
}

function cutSentence(sentence: string, longest: number): string[] {
  const pieces: string[] = [];
  let rest = sentence.trim();
  while (rest.length > longest) {
    const space = rest.lastIndexOf(' ', longest);
    const piece = space > longest / 2 ? rest.slice(0, space) : whole(rest.slice(0, longest));
    pieces.push(piece.trim());
    rest = rest.slice(piece.length).trim();
  }
  return rest ? [...pieces, rest] : pieces;
}

/** The bodies of as many slides as the lines need. */
export function pageBody(lines: readonly string[]): string[] {
  const wrapped = lines.flatMap((line) => wrapSentences(line, NOTES_LIMITS.bodyLine));
  const { bodyLines } = NOTES_LIMITS;
  return Array.from({ length: Math.ceil(wrapped.length / bodyLines) }, (_, page) =>
    wrapped.slice(page * bodyLines, (page + 1) * bodyLines).join('\n'),
  );
}

/** At most six lines of a slide that somebody else has written. */
export const limitBody = (body: string): string =>
  body
    .split('\n')
    .filter((line) => line.trim())
    .slice(0, 6)
    .map((line) => clip(line, NOTES_LIMITS.bodyLine))
    .join('\n');

/** "See also Romans 8:28 “And we know …”": the passage has a slide of its own, so the line needs none. */
export function isOnlyReference(line: string): boolean {
  const references = findReferences(line);
  if (references.length === 0) return false;
  const unquoted = line.replace(/["“][^"“”]*["”]/g, ' ');
  const others = references.reduce((text, reference) => text.replace(reference.text, ' '), unquoted);
  return !/[\p{L}\p{N}]{2}/u.test(others.replace(/\b(?:see|read|cf|also|and|text|verses?)\b/gi, ' '));
}

/** The words of a passage where the notes quote them behind its reference; else empty. */
export function quotedAfter(lines: readonly string[], reference: string): string {
  for (const line of lines) {
    const place = line.indexOf(reference);
    const [, quoted] = (place >= 0 && /["“]([^"“”]{10,})["”]/.exec(line.slice(place + reference.length))) || [];
    if (quoted) return clip(quoted.trim(), NOTES_LIMITS.body);
  }
  return '';
}

/** For the operator: how many slides are more than a deck may have, if any. */
export function slidesLeftOut(slides: readonly unknown[]): string[] {
  const count = slides.length - NOTES_LIMITS.slides;
  return count > 0 ? [mainT()('errors.leftOut', { count, most: NOTES_LIMITS.slides })] : [];
}
