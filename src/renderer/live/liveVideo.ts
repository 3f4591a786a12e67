import type { LayerState, VideoContent, VideoTransport } from '../../shared/show/layers.ts';
import { type VideoPosition, videoPosition, videoSpan } from '../../shared/show/videoPosition.ts';
import { mediaDuration } from '../kit/media/mediaFacts.ts';
import { announce } from '../kit/speech/announce.ts';
import { actOk, useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';
import { clockTime } from './clockTime.ts';

/** A file that cannot be read does not keep the operator from pausing it. */
const DURATION_WITHIN_MS = 300;

export interface LayerVideo {
  layer: 'media' | 'background';
  content: VideoContent;
}

/** What the operator does to a video; places are in seconds of the file. */
export type VideoChange = 'toggle' | 'stop' | 'restart' | { seek: number };

/** The video that the operator means: that of the media layer, else the one in the background. */
export function videoOf(layers: Partial<LayerState>): LayerVideo | null {
  for (const layer of ['media', 'background'] as const) {
    const content = layers[layer];
    if (content?.kind === 'video') return { layer, content };
  }
  return null;
}

/** Pauses the live video on every screen, or lets it play on. */
export async function toggleLiveVideo(): Promise<void> {
  const video = videoOf(useStudio.getState().state?.layers ?? {});
  if (video) await changeLive(video, 'toggle');
}

/** On every screen at once. */
export async function changeLive({ layer, content }: LayerVideo, change: VideoChange): Promise<void> {
  const unknown = new Promise<number>((resolve) => setTimeout(resolve, DURATION_WITHIN_MS, Number.NaN));
  const duration = await Promise.race([mediaDuration(content.mediaUrl), unknown]);
  const { state } = useStudio.getState();
  const run = { duration, startedAt: state?.layerStarts[layer], transport: state?.layerTransport[layer] };
  const next = afterChange(videoPosition(content, run, Date.now()), videoSpan(content, duration), change);
  if (!(await actOk(() => orv.layers.transport(layer, next)))) return;

  const t = getT();
  if (change === 'toggle') announce(t(next.paused ? 'announce.videoPaused' : 'announce.videoPlaying', { time: clockTime(next.at) }));
  if (change === 'stop') announce(t('announce.videoStopped'));
  if (change === 'restart') announce(t('announce.videoRestarted'));
}

/** Where a video goes on from, or stands. One that has ended begins again. */
export function afterChange(
  { at, paused, ended }: VideoPosition,
  { inS, endS }: ReturnType<typeof videoSpan>,
  change: VideoChange,
): Pick<VideoTransport, 'paused' | 'at'> {
  if (change === 'toggle') return { paused: !paused && !ended, at: ended ? inS : at };
  if (change === 'stop') return { paused: true, at: inS };
  if (change === 'restart') return { paused: false, at: inS };
  return { paused, at: Math.max(inS, endS > 0 ? Math.min(change.seek, endS) : change.seek) };
}
