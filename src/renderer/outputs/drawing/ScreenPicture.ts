import '@fontsource-variable/inter-tight';
import { LAYER_IDS, type OutputLayers } from '../../../shared/show/layers.ts';
import { fitText, LINE_HEIGHT } from './fitText.ts';
import styles from './ScreenPicture.module.css';

const FAMILY = '"Inter Tight Variable", sans-serif';
const WEIGHT = 600;

/** The screen's size in any unit: how words break depends on its shape. */
export interface Shape {
  width: number;
  height: number;
}

/** Draws live layers as the screens show them, bottom to top. A layer that did not change is left alone. */
export class ScreenPicture {
  readonly element = make('div', { className: styles.screen });
  readonly #layers = LAYER_IDS.map((id) => ({ id, element: make('div', { className: styles.layer }), drawn: '' }));

  constructor() {
    this.element.append(...this.#layers.map((layer) => layer.element));
  }

  draw(layers: OutputLayers, shape: Shape): void {
    for (const layer of this.#layers) {
      const content = layers[layer.id];
      const wanted = JSON.stringify([content, shape]);
      if (wanted === layer.drawn) continue;
      layer.drawn = wanted;
      layer.element.style.background = content?.kind === 'color' ? content.color : '';
      layer.element.replaceChildren(...(content?.kind === 'text' ? [textBlock(content.text, shape)] : []));
    }
  }
}

/** Waits for the letters, because a text is measured when it is drawn. A font that cannot be had keeps no screen dark: another stands in. */
export async function fontsReady(): Promise<void> {
  await Promise.allSettled([...document.fonts].map((font) => font.load()));
}

function textBlock(text: string, { width, height }: Shape): HTMLElement {
  const { lines, size } = fitText(text, { width: width * 0.86, height: height * 0.78 }, height * 0.11, widthInEm());
  const block = make('p', { className: styles.text, textContent: lines.join('\n') });
  block.style.font = `${WEIGHT} ${(size / height) * 100}cqh / ${LINE_HEIGHT} ${FAMILY}`;
  return block;
}

function widthInEm(): (word: string) => number {
  const pen = new OffscreenCanvas(1, 1).getContext('2d');
  if (!pen) throw new Error('This browser cannot measure texts');
  pen.font = `${WEIGHT} 100px ${FAMILY}`;
  return (word) => pen.measureText(word).width / 100;
}

function make<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, about: object): HTMLElementTagNameMap[Tag] {
  return Object.assign(document.createElement(tag), about);
}
