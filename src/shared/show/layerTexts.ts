import type { Key, PlainKey } from '../../i18n/keys.ts';
import type { LayerId } from './layers.ts';

type TakesKey = Extract<Key, `layers.takes${string}`>;

/** What the studio calls each layer, and says of a dropped file that the layer does not take. */
export const LAYER_TEXTS: Record<LayerId, { name: PlainKey; hint: PlainKey; refusal: TakesKey }> = {
  background: { name: 'layers.nameBackground', hint: 'layers.hintBackground', refusal: 'layers.takesVideoImageOrColour' },
  media: { name: 'layers.nameMedia', hint: 'layers.hintMedia', refusal: 'layers.takesImageOrVideo' },
  slide: { name: 'layers.nameSlide', hint: 'layers.hintSlide', refusal: 'layers.takesText' },
  props: { name: 'layers.nameProps', hint: 'layers.hintProps', refusal: 'layers.takesText' },
  lowerThird: { name: 'layers.nameLowerThird', hint: 'layers.hintLowerThird', refusal: 'layers.takesText' },
  messages: { name: 'layers.nameMessages', hint: 'layers.hintMessages', refusal: 'layers.takesText' },
  logo: { name: 'layers.nameLogo', hint: 'layers.hintLogo', refusal: 'layers.takesImageOrColour' },
};
