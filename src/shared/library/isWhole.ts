/**
 * Both bounds count; numeric strings, NaN and infinities fail.
 */
export const isWhole = (value: unknown, min = -Infinity, max = Infinity): value is number =>
  typeof value === 'number' && Number.isSafeInteger(value) && value >= min && value <= max;
