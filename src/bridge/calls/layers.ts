import type { LayerContent, LayerId, VideoTransport } from '../../shared/show/layers.ts';

export interface LayerCalls {
  'layers.set'(layer: LayerId, content: LayerContent): void;
  'layers.clear'(layer: LayerId): void;
  'layers.clearAll'(): void;
  /** Moves or pauses the video on that layer, on every output. */
  'layers.transport'(layer: LayerId, control: Pick<VideoTransport, 'paused' | 'at'>): void;
}
