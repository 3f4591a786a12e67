import type { LayerCalls } from '../../bridge/calls/layers.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { LayersState } from '../../bridge/state/layers.ts';
import { cleanLayerContent, cleanVideoControl, type LayerSources } from '../../shared/show/cleanLayerContent.ts';
import { cleanLayerId } from '../../shared/show/layers.ts';
import type { LayersNeeds } from '../show/Layers.ts';
import type { Parts } from './parts.ts';

export const layersNeeds = (parts: Parts): LayersNeeds => ({
  clock: parts.clock,
  onChange: () => {
    parts.outputWindows.pushLayers();
    parts.publish();
  },
});

const layerSources = (): LayerSources => ({ isRegistered: () => false, hasLiveInput: () => false });

export const layersState = ({ layers }: Parts): LayersState => ({
  layers: layers.get(),
  layerStarts: layers.starts(),
  layerTransport: layers.transports(),
});

export const layerAnswers = ({ layers }: Parts): Answers<LayerCalls> => ({
  'layers.set': (layer, content) => layers.set(cleanLayerId(layer), cleanLayerContent(content, layerSources())),
  'layers.clear': (layer) => layers.clear(cleanLayerId(layer)),
  'layers.clearAll': () => layers.clearAll(),
  'layers.transport': (layer, control) => layers.transport(cleanLayerId(layer), cleanVideoControl(control)),
});
