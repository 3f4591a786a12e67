import type { PlainKey } from '../../../../i18n/keys.ts';
import type { LayerContent, LayerId } from '../../../../shared/show/layers.ts';

/** What can be put on a layer by hand. */
export type HandKind = Extract<LayerContent['kind'], 'text' | 'image' | 'video' | 'color'>;

export const KIND_LABEL: Readonly<Record<HandKind, PlainKey>> = {
  text: 'layers.kindText',
  image: 'layers.kindImage',
  video: 'layers.kindVideo',
  color: 'layers.kindColor',
};

/** What each layer takes, the usual first. */
export const LAYER_TAKES: Readonly<Record<LayerId, readonly [HandKind, ...HandKind[]]>> = {
  background: ['video', 'image', 'color'],
  media: ['image', 'video'],
  slide: ['text'],
  props: ['text'],
  lowerThird: ['text'],
  messages: ['text'],
  logo: ['image', 'color'],
};

export const takesFiles = (layer: LayerId): boolean => LAYER_TAKES[layer].includes('image');

/** A logo is seen whole; all else fills the screen. */
export const usualFit = (layer: LayerId): 'contain' | 'cover' => (layer === 'logo' ? 'contain' : 'cover');
