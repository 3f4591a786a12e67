import type { LayerId, LayerState, VideoTransport } from '../../shared/show/layers.ts';

export interface LayersState {
  layers: LayerState;
  /** When what a layer holds went live, in ms since 1970; an empty layer has none. */
  layerStarts: Partial<Record<LayerId, number>>;
  /** Of videos that the operator has moved or paused. */
  layerTransport: Partial<Record<LayerId, VideoTransport>>;
}
