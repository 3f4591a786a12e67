/*
 * Turns three unknown values into a message, or throws when no text is left.
 */
import { failure } from '../../i18n/said.ts';
import { cleanChoice, cleanLine } from '../library/cleaning.ts';

/** A message over the picture, for the hall, the stage or both. */
export interface MessageContent {
  kind: 'message';
  text: string;
  style: 'banner' | 'ticker';
  targets: 'all' | 'audience' | 'stage';
}

export function cleanMessage(text: unknown, style: unknown, targets: unknown): MessageContent {
  const line = cleanLine(text, 500);
  // Checked after cleaning, so that text which cleans to nothing is refused too; a style or target
  // that is not known falls back instead.
  if (!line) throw failure('errors.messageEmpty');
  return {
    kind: 'message',
    text: line,
    style: cleanChoice(style, ['ticker'], 'banner'),
    targets: cleanChoice(targets, ['audience', 'stage'], 'all'),
  };
}
