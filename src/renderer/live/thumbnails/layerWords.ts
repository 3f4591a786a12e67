/*
 * Turns the layers of a screen into one line of text: wordsOf gives the words of each layer, and
 * empty ones are dropped before the rest is joined.
 */
import { LAYER_IDS, type LayerContent, type LayerState } from '../../../shared/show/layers.ts';
import { readingOrder } from '../../kit/speech/readingOrder.ts';

/** In pixels of the slide. */
const ROW_TOLERANCE = 40;

/** The words on a screen, for who cannot see its picture. */
export const layerWords = (layers: Partial<LayerState>): string =>
  LAYER_IDS.flatMap((id) => (layers[id] ? wordsOf(layers[id]) : []))
    .filter(Boolean)
    .join('. ');

function wordsOf(content: LayerContent): string[] {
  switch (content.kind) {
    case 'slide': {
      const texts = content.slide.elements.filter((element) => element.type === 'text');
      // Trimmed first, so that a break at either end leaves no slash: " a \n b\n" becomes "a / b".
      return readingOrder(texts, ROW_TOLERANCE).map(({ text }) => text.trim().replace(/\s*\n\s*/g, ' / '));
    }
    case 'text':
    case 'message':
      return [content.text.trim()];
    case 'countdown':
      return [content.label];
    default:
      return [];
  }
}
