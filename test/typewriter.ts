import type { Ruler } from '../src/renderer/drawing/Pen.ts';

/** Measures texts without a browser: each letter is half as wide as it is high. */
export const typewriter: Ruler = {
  font: '',
  letterSpacing: '',
  measureText(text) {
    const [size = 0] = /[\d.]+(?=px)/.exec(this.font)?.map(Number) ?? [];
    return { width: text.length * (size / 2 + Number.parseFloat(this.letterSpacing)) };
  },
};
