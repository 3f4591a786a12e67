/*
 * Proposes a name for this device: a stored one wins, otherwise words in the user agent decide,
 * and their order matters.
 */
import { readStored } from '../kit/storage.ts';
import { type PhoneTranslator, remoteT } from '../texts/remoteT.ts';

export const defaultDeviceName = (): string =>
  readStored('name') ?? guessDeviceName(navigator.userAgent, navigator.maxTouchPoints, remoteT());

export function guessDeviceName(userAgent: string, touchPoints: number, t: PhoneTranslator): string {
  const is = (word: string) => userAgent.includes(word);
  if (is('iPhone')) return 'iPhone';
  // A tablet that asks for the pages of a computer.
  if (is('iPad') || (is('Macintosh') && touchPoints > 1)) return 'iPad';
  // Has to come before the test for Linux, since Android user agents contain both words. Without
  // `Mobile` it counts as a tablet.
  if (is('Android')) return t(is('Mobile') ? 'device.androidPhone' : 'device.androidTablet');
  if (is('Windows')) return t('device.windows');
  if (is('Macintosh')) return 'Mac';
  if (is('CrOS')) return 'Chromebook';
  return t(is('Linux') ? 'device.linux' : 'device.phone');
}
