import { CAPTION_LANGUAGES } from '../../shared/listening/captions.ts';
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { CaptionMessage, ReadingLanguage } from '../../shared/remote/remoteMessages.ts';

export const MAX_CAPTION_LINES = 40;
/** In pixels. */
export const CAPTION_SIZES: readonly number[] = [24, 30, 36, 44, 54, 66];
const USUAL_SIZE = 36;

export interface ShownCaption {
  id: string;
  text: string;
  /** It will not change any more, but for its translation. */
  final: boolean;
  /** When the words ended, by the computer's clock. */
  heardAt: number;
  /** Of `text`. */
  language: ReadingLanguage;
}

/**
 * The lines with what the computer sent: a line stands in English while it is being heard, and then gives its place to the
 * reader's language. The very same list when nothing changes.
 */
export function mergeCaption(
  lines: readonly ShownCaption[],
  message: CaptionMessage,
  chosen: ReadingLanguage | null,
  limit = MAX_CAPTION_LINES,
): readonly ShownCaption[] {
  const { id, final, heardAt } = message.caption;
  const { language } = message;
  const text = message.text.trim();
  const old = lines.find((line) => line.id === id);
  // What was finished is not overwritten by a part of it that comes late.
  if (!captionApplies(chosen, message) || (old?.final && !final)) return lines;
  if (!text) return final && old ? lines.filter((line) => line !== old) : lines;
  if (old && old.text === text && old.final === final && old.language === language) return lines;
  const line = { id, text, final, heardAt, language };
  return old ? lines.map((other) => (other === old ? line : other)) : [...lines, line].slice(-limit);
}

export const captionApplies = (chosen: ReadingLanguage | null, { language }: Pick<CaptionMessage, 'language'>): boolean =>
  chosen !== null && (language === chosen || language === 'en');

export const captionChoices = (languages: ApiState['captions']['languages']): ReadingLanguage[] => [
  'en',
  ...CAPTION_LANGUAGES.filter((language) => languages.includes(language)),
];

/** `stored` is what this phone chose once. */
export const pickCaptionLanguage = (stored: string | null, languages: ApiState['captions']['languages']): ReadingLanguage =>
  captionChoices(languages).find((language) => language === stored) ?? 'en';

export const captionDirection = (language: ReadingLanguage): 'rtl' | 'ltr' => (language === 'ar' ? 'rtl' : 'ltr');

export const readCaptionSize = (stored: string | null): number => CAPTION_SIZES.find((size) => String(size) === stored) ?? USUAL_SIZE;

export function stepCaptionSize(size: number, step: 1 | -1): number {
  const place = CAPTION_SIZES.indexOf(CAPTION_SIZES.includes(size) ? size : USUAL_SIZE);
  return CAPTION_SIZES[place + step] ?? size;
}
