import type { LayerCalls } from '../../bridge/calls/layers.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { LayersState } from '../../bridge/state/layers.ts';
import { cleanLayerContent, cleanLayerId } from '../../shared/show/layers.ts';
import type { LayersNeeds } from '../show/Layers.ts';
import type { Parts } from './parts.ts';

export const layersNeeds = (parts: Parts): LayersNeeds => ({
  clock: parts.clock,
  onChange: () => {
    parts.outputWindows.pushLayers();
    parts.publish();
  },
});

export const layersState = ({ layers }: Parts): LayersState => ({ layers: layers.get(), layerStarts: layers.starts() });

export const layerAnswers = ({ layers }: Parts): Answers<LayerCalls> => ({
  'layers.set': (layer, content) => layers.set(cleanLayerId(layer), cleanLayerContent(content)),
  'layers.clear': (layer) => layers.clear(cleanLayerId(layer)),
  'layers.clearAll': () => layers.clearAll(),
});
