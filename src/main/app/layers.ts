import type { LayerCalls } from '../../bridge/calls/layers.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { LayersState } from '../../bridge/state/layers.ts';
import type { Slices } from '../../bridge/state.ts';
import { libraryIdOf } from '../../shared/library/mediaUrl.ts';
import { cleanLayerContent, cleanVideoControl, type LayerSources } from '../../shared/show/cleanLayerContent.ts';
import { cleanLayerId } from '../../shared/show/layers.ts';
import type { LayersNeeds } from '../show/Layers.ts';
import type { MinimizePauseNeeds } from '../show/MinimizePause.ts';
import { pushOutputs } from './outputPages.ts';
import type { Parts } from './parts.ts';

export const layersNeeds = (parts: Parts): LayersNeeds => ({
  clock: parts.clock,
  onChange: () => {
    pushOutputs(parts);
    parts.showFeed.changed();
    parts.publish('layers');
  },
});

export const minimizePauseNeeds = ({ clock, layers, media }: Parts): MinimizePauseNeeds => ({
  clock,
  layers,
  durationOf: (mediaUrl) => (media.get(libraryIdOf(mediaUrl) ?? '')?.durationMs || Number.NaN) / 1000,
});

const layerSources = ({ mediaRegistry, liveInputs }: Parts): LayerSources => ({
  isRegistered: (mediaUrl) => mediaRegistry.isRegistered(mediaUrl),
  hasLiveInput: (source, id) => liveInputs.exists(source, id),
});

export const layersState = ({ layers }: Parts): Slices<LayersState> => ({
  layers: () => layers.get(),
  layerStarts: () => layers.starts(),
  layerTransport: () => layers.transports(),
});

export const layerAnswers = (parts: Parts): Answers<LayerCalls> => ({
  'layers.set': (layer, content) => parts.layers.set(cleanLayerId(layer), cleanLayerContent(content, layerSources(parts))),
  'layers.clear': (layer) => parts.layers.clear(cleanLayerId(layer)),
  'layers.clearAll': () => parts.layers.clearAll(),
  'layers.transport': (layer, control) => parts.layers.transport(cleanLayerId(layer), cleanVideoControl(control)),
});
