import type { LayerContent, LayerId } from '../../shared/show/layers.ts';

export interface LayerCalls {
  'layers.set'(layer: LayerId, content: LayerContent): void;
  'layers.clear'(layer: LayerId): void;
  'layers.clearAll'(): void;
}
