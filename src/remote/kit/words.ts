import { LOCALES } from '../../i18n/locales.ts';
import type { ApiItem } from '../../shared/remote/apiState.ts';
import { en } from '../texts/en.ts';
import { type PhoneTranslator, remoteTranslator } from '../texts/remoteT.ts';

const linesOf = (text: string): string[] => text.split('\n').filter((line) => line.trim());

export const firstTextLine = (text: string): string => linesOf(text)[0] ?? '';

export const firstTwoLines = (text: string): string => linesOf(text).slice(0, 2).join(' / ');

const isNamed = (type: string): type is keyof typeof en.itemTypes => Object.keys(en.itemTypes).includes(type);

/** A kind that has no name on phones shows its own word: `lowerThird` reads "Lower third". */
export const itemTypeLabel = (t: PhoneTranslator, type: string): string =>
  isNamed(type)
    ? t(`itemTypes.${type}`)
    : type.charAt(0).toUpperCase() + type.slice(1).replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

/** "Song · John Newton · 6 slides". The computer's line, in the operator's language, may itself be or begin with the item's kind. */
export function itemLine(t: PhoneTranslator, { type, subtitle, slideCount }: ApiItem): string {
  const kind = itemTypeLabel(t, type);
  const isKind = LOCALES.some((locale) => itemTypeLabel(remoteTranslator(locale, false), type) === subtitle);
  const told = isKind ? [kind] : subtitle.startsWith(kind) ? [subtitle] : [kind, subtitle];
  return [...told, t('control.slides', { count: slideCount })].filter(Boolean).join(' · ');
}
