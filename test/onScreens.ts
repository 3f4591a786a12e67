/*
 * Walks the layers in the order of LAYER_IDS and reduces the content of each filled one to a
 * single string, keyed by layer id.
 */
import { LAYER_IDS, type LayerContent, type LayerState } from '../src/shared/show/layers.ts';

/** All that stands on the screens, in words: each layer that is not empty, bottom to top. */
export function onScreens(layers: LayerState): { [layer: string]: string } {
  const shown = LAYER_IDS.flatMap((id) => {
    const content = layers[id];
    // The empty list vanishes in flatMap, so an empty layer has no key at all.
    return content ? [[id, inWords(content)]] : [];
  });
  return Object.fromEntries(shown);
}

function inWords(content: LayerContent): string {
  switch (content.kind) {
    case 'color':
      return content.color;
    case 'text':
    case 'message':
      return content.text;
    case 'image':
    case 'video':
    case 'live':
      return content.name;
    case 'web':
      return content.url;
    case 'slide':
      return content.slide.elements.map((element) => (element.type === 'text' ? element.text : element.id)).join(' | ');
    case 'countdown':
      // Milliseconds become seconds: a pausedLeft of 90000 reads "paused at 90". Comparing with
      // undefined keeps a countdown paused at 0 from passing as a running one.
      return content.pausedLeft === undefined ? `to ${content.endsAt / 1000}` : `paused at ${content.pausedLeft / 1000}`;
    case 'clock':
      return `clock ${content.format}`;
  }
}
