import type { SlideDoc } from '../../../shared/library/slideDocs.ts';
import type { Background, ThemeDef } from '../../../shared/library/themes.ts';
import type { LayerState } from '../../../shared/show/layers.ts';
import { backgroundLayer } from '../../live/themeLayers.ts';
import { renderElements } from './elements.ts';

const CUT: ThemeDef['transition'] = { type: 'cut', durationMs: 0 };

/** What the screens will show of a slide, but for its film and the graphic of its theme. `ground` is what slides without a background have. */
export const slideLayers = (
  { elements, background }: Pick<SlideDoc, 'elements' | 'background'>,
  ground: Background,
): Partial<LayerState> => ({
  background: backgroundLayer(background ?? ground),
  slide: { kind: 'slide', slide: { elements: renderElements(elements), transition: CUT } },
});
