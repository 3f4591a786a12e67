import type { Key, PlainKey } from '../../i18n/keys.ts';
import type { LayerId } from './layers.ts';

type TakesKey = Extract<Key, `layers.takes${string}`>;

/** What the studio calls each layer, and says of a dropped file that the layer does not take. */
export const LAYER_TEXTS: Record<LayerId, { name: PlainKey; hint: PlainKey; refusal: TakesKey }> = {
  background: { name: 'live.layerBackground', hint: 'layers.hintBackground', refusal: 'layers.takesVideoImageOrColour' },
  media: { name: 'live.layerMedia', hint: 'layers.hintMedia', refusal: 'layers.takesImageOrVideo' },
  slide: { name: 'live.layerSlide', hint: 'layers.hintSlide', refusal: 'layers.takesText' },
  props: { name: 'live.layerProps', hint: 'layers.hintProps', refusal: 'layers.takesText' },
  lowerThird: { name: 'live.layerLowerThird', hint: 'layers.hintLowerThird', refusal: 'layers.takesText' },
  messages: { name: 'live.layerMessages', hint: 'layers.hintMessages', refusal: 'layers.takesText' },
  logo: { name: 'live.layerLogo', hint: 'layers.hintLogo', refusal: 'layers.takesImageOrColour' },
};
