import { layerShown, type Output } from '../library/outputs.ts';
import {
  type ImageContent,
  LAYER_IDS,
  type LayerContent,
  type LayerId,
  type LayerState,
  type LiveContent,
  type OutputContent,
  type OutputLayers,
  sameContent,
  type VideoTransport,
} from '../show/layers.ts';
import { transformFor } from './pictureTransforms.ts';

/** The live slide in the theme of an output. */
export interface ThemedSlide {
  /** The layers as they went live with it. */
  base: Partial<LayerState>;
  /** The same layers in the theme. */
  themed: Partial<LayerState>;
}

export interface OutputViewOptions {
  /** The output plays the room's sound. */
  audible: boolean;
  /** How loud a content then is, from 0 to 1. */
  gain?(content: LayerContent): number;
  themed: ThemedSlide | null;
}

type Viewer = Pick<Output, 'id' | 'kind' | 'layerMask' | 'background'>;

/** The live layers, or those of a channel, as one output shows them. */
export function outputView(state: LayerState, output: Viewer, { audible, gain = () => 1, themed }: OutputViewOptions): OutputLayers {
  const { id, kind, layerMask, background } = output;
  const live = { ...state, ...(kind === 'audience' && background && { background: inputBehind(background) }) };
  const view: OutputLayers = { ...live, ...(themed && inTheme(live, themed)) };

  const heard = (content: LayerContent) => (audible ? { audible, gain: gain(content) } : SILENT);
  const shown = (content: LayerContent, layer: LayerId): OutputContent | null => {
    switch (content.kind) {
      case 'message':
        return content.targets === 'all' || content.targets === kind ? content : null;
      case 'image':
        return placedOn(id, content);
      case 'live':
        return layer === 'background' ? content : { ...content, ...heard(content) };
      case 'video':
      case 'web':
        return { ...content, ...(layer === 'background' ? SILENT : heard(content)) };
      default:
        return content;
    }
  };
  for (const [place, layer] of LAYER_IDS.entries()) {
    const content = view[layer];
    view[layer] = content && layerShown(layerMask, place) ? shown(content, layer) : null;
  }
  return view;
}

/** For a page that opens in the middle of a video or a ticker. */
export function withStarts(
  view: OutputLayers,
  starts: Partial<Record<LayerId, number>>,
  transports: Partial<Record<LayerId, VideoTransport>> = {},
): OutputLayers {
  const started = { ...view };
  for (const layer of LAYER_IDS) {
    const content = view[layer];
    const startedAt = starts[layer];
    if (!content || startedAt === undefined) continue;
    const transport = transports[layer];
    if (content.kind === 'video') started[layer] = { ...content, startedAt, ...(transport && { transport }) };
    if (content.kind === 'message' && content.style === 'ticker') started[layer] = { ...content, startedAt };
  }
  return started;
}

const SILENT = { audible: false, gain: 0 };

const inputBehind = ({ source, id, name }: NonNullable<Output['background']>): LiveContent => ({
  kind: 'live',
  source,
  id,
  name,
  fit: 'cover',
});

/** Only what still is as it went live with the slide: a layer that the operator has changed since stays as it is. */
function inTheme(live: LayerState, { base, themed }: ThemedSlide): Partial<LayerState> {
  const layers = LAYER_IDS.filter((layer) => layer in themed && live[layer] && sameContent(live[layer], base[layer] ?? null));
  return Object.fromEntries(layers.map((layer) => [layer, themed[layer] ?? null]));
}

function placedOn(outputId: string, content: ImageContent): ImageContent {
  const { perOutput, ...image } = content;
  const transform = transformFor(content, outputId);
  return transform ? { ...image, transform } : image;
}
