/*
 * Writes a number of bytes in the largest unit it fills, with digits in the translator's locale
 * and the unit's wording from its messages.
 */
import type { Translator } from '../../i18n/translator.ts';

const MB = 2 ** 20;
const GB = 2 ** 30;

/** "1 KB" at least, "2.4 MB", "1.50 GB". */
export function formatBytes(bytes: number, t: Translator): string {
  const size = (unit: number, decimals: number) =>
    (bytes / unit).toLocaleString(t.locale, { minimumFractionDigits: decimals, maximumFractionDigits: decimals });
  // Rounding would make 0 of a few bytes.
  if (bytes < MB) return t('mediaPane.kilobytes', { size: Math.max(1, Math.round(bytes / 1024)) });
  return bytes < GB ? t('mediaPane.megabytes', { size: size(MB, 1) }) : t('mediaPane.gigabytes', { size: size(GB, 2) });
}
