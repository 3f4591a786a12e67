/*
 * Draws one video layer of a monitor and hands its element to a `MonitorPlayer`, which from then
 * on decides position, pausing and repeating. React sets the attributes, and `useMonitorSound`
 * sees to volume and muting. One player belongs to one mounted element and ends with it.
 */
import { useLayoutEffect, useRef } from 'react';
import { pageAddress } from '../../../bridge/pageAddress.ts';
import { type MonitoredVideo, MonitorPlayer } from './MonitorPlayer.ts';
import styles from './MonitorView.module.css';
import type { MonitorPlane } from './monitorPlanes.ts';
import { useMonitorSound } from './monitorSound.ts';

interface MonitorVideoProps extends MonitoredVideo {
  layer: MonitorPlane['layer'];
}

/** The controls of Preview find it by its layer. */
export const videoIn = (pane: ParentNode, layer: MonitorPlane['layer']): HTMLVideoElement | null =>
  pane.querySelector(`video[data-layer="${layer}"]`);

export function MonitorVideo({ layer, content, startedAt, transport }: MonitorVideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  const player = useRef<MonitorPlayer>(null);
  useMonitorSound(video, content.play?.volume ?? 1);

  // Before the browser can tell of the file.
  useLayoutEffect(() => {
    if (video.current) player.current = new MonitorPlayer(video.current);
    return () => player.current?.stop();
  }, []);
  // Must stay below the effect that makes the player: effects run in the order they are written,
  // so on mount `follow` finds it ready. Later it runs only when one of the three is another value
  // or object.
  useLayoutEffect(() => player.current?.follow({ content, startedAt, transport }), [content, startedAt, transport]);

  return (
    <video
      ref={video}
      className={styles.plane}
      style={{ objectFit: content.fit }}
      src={pageAddress(content.mediaUrl)}
      crossOrigin="anonymous"
      autoPlay
      muted
      playsInline
      preload="auto"
      data-layer={layer}
    />
  );
}
