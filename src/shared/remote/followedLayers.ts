import { isRecord, partOf } from '../library/cleaning.ts';
import { cleanVideoControl } from '../show/cleanLayerContent.ts';
import { cleanShown } from '../show/cleanShown.ts';
import { emptyLayers, LAYER_IDS, type LayerContent, type VideoTransport } from '../show/layers.ts';
import type { LayersNow } from './remoteMessages.ts';

/** A measured clock trembles: a time that would move by less stays, or each measurement would count as a change of the show. */
const STEADY_MS = 100;

/** What another computer says that it shows; null when it says nothing of it. */
export function cleanLayersNow(value: unknown): LayersNow | null {
  const { layers, starts, transports, origin } = partOf(value);
  if (!isRecord(layers)) return null;
  const now: LayersNow = { layers: emptyLayers(), starts: {}, transports: {}, origin: String(origin).slice(0, 64) };
  for (const layer of LAYER_IDS) {
    const content = cleanShown(layers[layer]);
    if (!content) continue;
    now.layers[layer] = content;
    const start = partOf(starts)[layer];
    if (typeof start === 'number') now.starts[layer] = start;
    const transport = content.kind === 'video' && cleanTransport(partOf(transports)[layer]);
    if (transport) now.transports[layer] = transport;
  }
  return now;
}

function cleanTransport(value: unknown): VideoTransport | null {
  const { at, since } = partOf(value);
  if (typeof at !== 'number' || typeof since !== 'number') return null;
  return { ...cleanVideoControl(value), since };
}

/** The layers of a computer whose clock is `offset` ms ahead of this one's, in the times of this one, which shows `shown`. */
export function onThisClock(now: LayersNow, offset: number, shown: LayersNow): LayersNow {
  const moved: LayersNow = { ...now, layers: { ...now.layers }, starts: {}, transports: {} };
  for (const layer of LAYER_IDS) {
    const start = now.starts[layer];
    const transport = now.transports[layer];
    moved.layers[layer] = shift(now.layers[layer], offset, shown.layers[layer]);
    if (start !== undefined) moved.starts[layer] = steady(start - offset, shown.starts[layer]);
    if (transport) moved.transports[layer] = { ...transport, since: steady(transport.since - offset, shown.transports[layer]?.since) };
  }
  return moved;
}

function shift(content: LayerContent | null, offset: number, shown: LayerContent | null): LayerContent | null {
  if (content?.kind !== 'countdown') return content;
  return { ...content, endsAt: steady(content.endsAt - offset, shown?.kind === 'countdown' ? shown.endsAt : undefined) };
}

const steady = (time: number, shown: number | undefined): number =>
  shown !== undefined && Math.abs(time - shown) < STEADY_MS ? shown : time;
