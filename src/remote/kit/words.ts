import { en } from '../texts/en.ts';
import type { PhoneTranslator } from '../texts/remoteT.ts';

const linesOf = (text: string): string[] => text.split('\n').filter((line) => line.trim());

export const firstTextLine = (text: string): string => linesOf(text)[0] ?? '';

export const firstTwoLines = (text: string): string => linesOf(text).slice(0, 2).join(' / ');

const isNamed = (type: string): type is keyof typeof en.itemTypes => Object.keys(en.itemTypes).includes(type);

/** A kind that has no name on phones shows its own word: `lowerThird` reads "Lower third". */
export const itemTypeLabel = (t: PhoneTranslator, type: string): string =>
  isNamed(type)
    ? t(`itemTypes.${type}`)
    : type.charAt(0).toUpperCase() + type.slice(1).replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
