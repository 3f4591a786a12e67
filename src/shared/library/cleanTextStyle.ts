/*
 * Builds complete text styles from unknown input, field by field, without throwing. A number out
 * of range is moved to the nearest bound, while a value of the wrong kind takes the fallback's. A
 * template field starts from the general style and then replaces what has other limits. Shadow and
 * outline stand apart: they come from the input or are null.
 */
import { cleanBoolean, cleanChoice, cleanColor, cleanNumber, cleanText, isRecord, partOf } from './cleaning.ts';
import type { FieldStyle } from './templates.ts';
import type { Outline, Shadow, TextStyle } from './textStyles.ts';

export function cleanTextStyle(value: unknown, fallback: TextStyle): TextStyle {
  const given = partOf(value);
  return {
    fontFamily: cleanText(given.fontFamily, 80) || fallback.fontFamily,
    fontSize: cleanNumber(given.fontSize, 8, 400, fallback.fontSize),
    autoFit: cleanBoolean(given.autoFit, fallback.autoFit),
    color: cleanColor(given.color, fallback.color),
    bold: cleanBoolean(given.bold, fallback.bold),
    italic: cleanBoolean(given.italic, fallback.italic),
    underline: cleanBoolean(given.underline, fallback.underline),
    align: cleanChoice(given.align, ['left', 'center', 'right'], fallback.align),
    valign: cleanChoice(given.valign, ['top', 'middle', 'bottom'], fallback.valign),
    lineHeight: cleanNumber(given.lineHeight, 0.8, 3, fallback.lineHeight),
    uppercase: cleanBoolean(given.uppercase, fallback.uppercase),
    shadow: cleanShadow(given.shadow),
    outline: cleanOutline(given.outline, 4),
  };
}

/** For a field of a template. The fallback may be a plain style. */
export function cleanFieldStyle(value: unknown, fallback: TextStyle & Partial<FieldStyle>): FieldStyle {
  const given = partOf(value);
  // Kept within 100 to 900 first, then rounded to a full hundred below: 450 becomes 500. A plain
  // fallback has no weight, so its bold decides between 700 and 400.
  const weight = cleanNumber(given.weight, 100, 900, fallback.weight ?? (fallback.bold ? 700 : 400));
  // The general style must be spread first: the line height and outline after it override its own,
  // allowing 0.7 instead of 0.8 and a usual outline width of 3 instead of 4.
  return {
    ...cleanTextStyle(value, fallback),
    lineHeight: cleanNumber(given.lineHeight, 0.7, 3, fallback.lineHeight),
    outline: cleanOutline(given.outline, 3),
    weight: Math.round(weight / 100) * 100,
    letterSpacing: cleanNumber(given.letterSpacing, -10, 60, fallback.letterSpacing ?? 0),
    textCase: cleanChoice(given.textCase, ['none', 'upper', 'lower', 'title'], fallback.textCase ?? 'none'),
    noWrap: cleanBoolean(given.noWrap, fallback.noWrap ?? false),
  };
}

/** Words without one stay without: it is never taken from the fallback. */
function cleanShadow(value: unknown): Shadow | null {
  // An empty record still asks for a shadow and gets the usual one.
  if (!isRecord(value)) return null;
  return {
    color: cleanColor(value.color, '#000000b3'),
    blur: cleanNumber(value.blur, 0, 80, 12),
    offsetX: cleanNumber(value.offsetX, -50, 50, 0),
    offsetY: cleanNumber(value.offsetY, -50, 50, 4),
  };
}

function cleanOutline(value: unknown, width: number): Outline | null {
  if (!isRecord(value)) return null;
  return { color: cleanColor(value.color, '#000000'), width: cleanNumber(value.width, 0, 30, width) };
}
