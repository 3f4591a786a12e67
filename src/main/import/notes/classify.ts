/*
 * Tells what each line of sermon notes is, first by its marks and then, when none fit, by how it
 * looks. Marks are tried in a fixed order and the first that fits decides. What figures number
 * depends on `romanPoints`, which has to be known from the notes as a whole before the first line
 * is classified.
 */
import { findReferences } from './findReferences.ts';

export interface NoteLine {
  type: 'title' | 'main-text' | 'heading' | 'point' | 'sub' | 'para';
  /** Without its marks. */
  text: string;
}

const HEADING = /^#{1,6}\s+(.+)$/;
const TITLE = /^(?:title|sermon|message|topic)\s*:\s*(.+)$/i;
/** The dialog's example has it in each language. */
const MAIN_TEXT = /^(?:text[eo]?|scriptures?|readings?|passage|read|key\s+verses?|main\s+text)\s*:\s*(.+)$/i;
const ROMAN = /^(?:I{1,3}|IV|VI{0,3}|IX|X)[.)]\s+(.+)$/;
/**
 * Two digits at most and a blank behind the mark, so neither "1999. " nor "3:16" begins a point.
 */
const DIGIT = /^(?:point\s+)?\d{1,2}[.):]\s+(.+)$/i;
const POINT_WORD = /^point\s+(?:\d{1,2}|one|two|three|four|five|six|seven|eight|nine|ten)\s*[:.–—-]\s*(.+)$/i;
/**
 * Without the capitals I, V and X, which are Roman numerals too: "V. Hope" is no sub-point.
 */
const LETTER = /^[A-HJ-UWYZa-z][.)]\s+(.+)$/;
const BULLET = /^[-*•●○■–·▪◦‣>]\s*(.+)$/;
const NAMED_SECTION =
  /^(?:introduction|intro|conclusion|applications?|prayer|closing|response|summary|background|big idea|main idea|illustration|recap|call to action|altar call|reflection|discussion|questions)\b/i;

const LONGEST_HEADING = 50;

/** "II." begins a point; figures then number what belongs to it. */
export const usesRomanPoints = (lines: readonly string[]): boolean => lines.some((line) => /^\s*(?:II|III|IV)[.)]\s/.test(line));

/** What a line of sermon notes is. Null for one without words, such as a blank or a ruled one. */
export function classify(raw: string, romanPoints: boolean): NoteLine | null {
  const line = raw.trim();
  if (!/[\p{L}\p{N}]/u.test(line)) return null;
  // A tab counts as four blanks, so "1. Grace" behind a tab is a sub-point even without Roman
  // points.
  const indent = raw.slice(0, raw.indexOf(line)).replaceAll('\t', '    ').length;
  const numbered = romanPoints || indent >= 2 ? 'sub' : 'point';
  const marked: readonly [NoteLine['type'], RegExp | null][] = [
    ['heading', HEADING],
    ['title', TITLE],
    ['main-text', MAIN_TEXT],
    ['point', romanPoints ? ROMAN : null],
    [numbered, DIGIT],
    [numbered, POINT_WORD],
    ['sub', LETTER],
    ['sub', BULLET],
  ];
  for (const [type, marks] of marked) {
    const [, text] = marks?.exec(line) ?? [];
    // "Text: Grace" names no verse, so it is tried against the other marks and ends as a paragraph
    // with all its words.
    if (text && (type !== 'main-text' || findReferences(text).length > 0)) return { type, text };
  }
  return readsAsHeading(line) ? { type: 'heading', text: line.replace(/\s*:$/, '') } : { type: 'para', text: line };
}

export const isNamedSection = (heading: string): boolean => NAMED_SECTION.test(heading);

function readsAsHeading(line: string): boolean {
  if (line.length > LONGEST_HEADING || /[.!?,;]$/.test(line)) return false;
  // Three capitals in a row are needed, as a line of figures or of letters without case also
  // equals its own upper case.
  const isShouted = line === line.toUpperCase() && /\p{Lu}{3}/u.test(line);
  return line.endsWith(':') || isNamedSection(line) || isShouted;
}
