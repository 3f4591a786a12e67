/*
 * Turns loose input into a list of saved quotes: each entry is cut to its limits or rejected, then
 * repeats are removed.
 */
import { cleanLine, cleanList, cleanOptionalText, cleanText, partOf } from './cleaning.ts';
import type { Quotation } from './templates.ts';
import { withoutRepeats } from './withoutRepeats.ts';

export interface SavedQuote extends Quotation {
  id: string;
}

/** A church keeps no more. */
export const MAX_QUOTES = 500;

/**
 * Repeats are looked for after cleaning, so ids are compared, if at all, as already cut to 64
 * characters.
 */
export const cleanSavedQuotes = (value: unknown): SavedQuote[] => withoutRepeats(cleanList(value, MAX_QUOTES, cleanQuote));

function cleanQuote(raw: unknown): SavedQuote | null {
  const quote = partOf(raw);
  const id = typeof quote.id === 'string' ? quote.id.slice(0, 64) : '';
  const text = cleanLine(quote.text, 1000);
  // An id that is not a string counts as empty, and no new one is made for it.
  if (!id || !text) return null;
  return { id, text, attribution: cleanText(quote.attribution, 120), heading: cleanOptionalText(quote.heading, 120) };
}
