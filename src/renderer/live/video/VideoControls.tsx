/*
 * Shows the controls for the video in the given layers, in one of two ways. For the screens, the
 * position is calculated from the start time and transport in the studio's state, and changes go
 * out through changeLive. For Preview, the video element in the pane is read and moved directly.
 * Both poll their position through useReading and pass it to VideoStrip.
 */
import { type RefObject, useCallback, useEffect, useState } from 'react';
import type { LayerState } from '../../../shared/show/layers.ts';
import { type VideoPosition, videoPosition, videoSpan } from '../../../shared/show/videoPosition.ts';
import { useMediaDuration } from '../../kit/media/mediaFacts.ts';
import { useStudio } from '../../kit/studio.ts';
import { afterChange, changeLive, type LayerVideo, type VideoChange, videoOf } from '../liveVideo.ts';
import { videoIn } from '../monitors/MonitorVideo.tsx';
import { VideoStrip } from './VideoStrip.tsx';

const READ_EVERY_MS = 200;

interface VideoControlsProps {
  layers: Partial<LayerState>;
  /** Where the monitor of Preview is: its video is moved. Without one it is the video on the screens. */
  preview?: RefObject<HTMLElement | null>;
}

/** Nothing where no video is. */
export function VideoControls({ layers, preview }: VideoControlsProps) {
  const video = videoOf(layers);
  if (!video) return null;
  return preview ? <PreviewVideo pane={preview} {...video} /> : <LiveVideo {...video} />;
}

function LiveVideo({ layer, content }: LayerVideo) {
  const duration = useMediaDuration(content.mediaUrl);
  const startedAt = useStudio(({ state }) => state?.layerStarts[layer]);
  const transport = useStudio(({ state }) => state?.layerTransport[layer]);
  const [position] = useReading(
    useCallback(() => videoPosition(content, { duration, startedAt, transport }, Date.now()), [content, duration, startedAt, transport]),
  );
  return (
    <VideoStrip
      live
      content={content}
      duration={duration}
      position={position}
      onChange={(change) => changeLive({ layer, content }, change)}
    />
  );
}

/** Only while the monitor plays it. */
function PreviewVideo({ pane, layer, content }: LayerVideo & { pane: RefObject<HTMLElement | null> }) {
  const duration = useMediaDuration(content.mediaUrl);
  // Looked up at each call and not kept, so that an element that has gone or been replaced is not
  // used.
  const player = useCallback(() => pane.current && videoIn(pane.current, layer), [pane, layer]);
  const [position, readNow] = useReading(useCallback(() => positionOf(player()), [player]));

  function change(wanted: VideoChange) {
    const video = player();
    if (!video) return;
    const { paused, at } = afterChange(positionOf(video), videoSpan(content, duration), wanted);
    // A toggle leaves the time alone, as setting currentTime starts a seek even to the same place.
    if (wanted !== 'toggle') video.currentTime = at;
    if (paused) video.pause();
    // Another order may come before it has begun.
    else video.play().catch(() => {});
    readNow();
  }
  return position && <VideoStrip content={content} duration={duration} position={position} onChange={change} />;
}

function positionOf(video: HTMLVideoElement): VideoPosition;
function positionOf(video: HTMLVideoElement | null): VideoPosition | null;
function positionOf(video: HTMLVideoElement | null): VideoPosition | null {
  // ended stays false, but a browser also pauses a video that runs out, so paused is enough for
  // the strip to offer play.
  return video && { at: video.currentTime, paused: video.paused, ended: false };
}

/** Read at once, all the time, and when it is asked for. */
function useReading(read: () => VideoPosition | null): [position: VideoPosition | null, readNow: () => void] {
  const [position, setPosition] = useState<VideoPosition | null>(null);
  // read must stay the same function between renders, hence the useCallback around it in both
  // callers. A new one each time would restart the effect below, which sets a new position, which
  // renders again without end.
  const readNow = useCallback(() => setPosition(read()), [read]);
  useEffect(() => {
    readNow();
    const reading = setInterval(readNow, READ_EVERY_MS);
    return () => clearInterval(reading);
  }, [readNow]);
  return [position, readNow];
}
