/** "#rrggbb", or "#rrggbbaa", as its colour and its opacity from 0 to 1. */
export const hexAlpha = (text: string): { color: string; opacity: number } => ({
  color: text.slice(0, 7),
  opacity: text.length === 9 ? Number.parseInt(text.slice(7), 16) / 255 : 1,
});

export const withAlpha = (color: string, opacity: number): string =>
  opacity >= 1
    ? color
    : color +
      Math.round(opacity * 255)
        .toString(16)
        .padStart(2, '0');
