import { emptyLayers, type LayerId, type LayerState, type VideoContent } from '../../shared/show/layers.ts';
import { videoPosition, videoSpan } from '../../shared/show/videoPosition.ts';
import { announce } from '../shell/announce.ts';
import { mediaDuration } from '../shell/mediaFacts.ts';
import { actOk, useStudio } from '../shell/studio.ts';
import { getT } from '../shell/useT.ts';
import { clockTime } from './clockTime.ts';

/** A file that cannot be read does not keep the operator from pausing it. */
const DURATION_WITHIN_MS = 300;

interface LiveVideo {
  layer: LayerId;
  content: VideoContent;
}

/** The video that the operator means: that of the media layer, else the one in the background. */
export function videoOf(layers: LayerState): LiveVideo | null {
  for (const layer of ['media', 'background'] as const) {
    const content = layers[layer];
    if (content?.kind === 'video') return { layer, content };
  }
  return null;
}

/** Pauses the live video on every screen, or lets it play on; one that has ended begins again. */
export async function toggleLiveVideo(): Promise<void> {
  const video = videoOf(useStudio.getState().state?.layers ?? emptyLayers());
  if (!video) return;
  const { layer, content } = video;
  const unknown = new Promise<number>((resolve) => setTimeout(resolve, DURATION_WITHIN_MS, Number.NaN));
  const duration = await Promise.race([mediaDuration(content.mediaUrl), unknown]);

  const { state } = useStudio.getState();
  const run = { duration, startedAt: state?.layerStarts[layer], transport: state?.layerTransport[layer] };
  const position = videoPosition(content, run, Date.now());
  const paused = !position.paused && !position.ended;
  const at = position.ended ? videoSpan(content, duration).inS : position.at;
  if (!(await actOk(() => orv.layers.transport(layer, { paused, at })))) return;
  announce(getT()(paused ? 'announce.videoPaused' : 'announce.videoPlaying', { time: clockTime(at) }));
}
