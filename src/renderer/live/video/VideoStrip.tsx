/*
 * Lays out the buttons and the seek bar for one video and holds no state: each button and the bar
 * report a VideoChange through onChange, and the picture follows when the parent passes a new
 * position.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { VideoContent } from '../../../shared/show/layers.ts';
import { type VideoPosition, videoSpan } from '../../../shared/show/videoPosition.ts';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import type { VideoChange } from '../liveVideo.ts';
import { SeekBar } from './SeekBar.tsx';
import styles from './VideoControls.module.css';

interface VideoStripProps {
  content: VideoContent;
  /** In seconds; not a number until it is known. */
  duration: number;
  /** Null until it is known; the video then begins. */
  position: VideoPosition | null;
  /**
   * Changes the tooltips alone; where the orders go is up to onChange.
   */
  live?: boolean;
  /** Answers when it is done, or refused. */
  onChange: (change: VideoChange) => void | Promise<void>;
}

/** Plays, pauses and moves a video. */
export function VideoStrip({ content, duration, position, live = false, onChange }: VideoStripProps) {
  const t = useT();
  // Its start also stands in for the position until that is known.
  const span = videoSpan(content, duration);
  // An unknown position counts as playing, so the button offers pause; at the end of the video it
  // offers play, even when paused is false.
  const stands = position !== null && (position.paused || position.ended);
  const play = t(stands ? 'live.videoPlay' : 'live.videoPause');

  const button = (name: IconName, label: string, change: VideoChange, title?: string) => (
    <ToolButton small name={label} title={title} onClick={() => onChange(change)}>
      <Icon name={name} />
    </ToolButton>
  );
  return (
    <fieldset
      className={styles.controls}
      aria-label={t('slideCanvas.withWords', { label: t('live.videoControls'), words: content.name })}
      title={t(live ? 'live.videoLiveNote' : 'live.videoPreviewNote')}
    >
      {button(
        stands ? 'play' : 'pause',
        play,
        'toggle',
        live ? t('live.videoPlayPauseHint', { label: play, key: COMMANDS.liveVideo.keys[0] }) : play,
      )}
      {button('stop', t('live.videoStop'), 'stop')}
      {button('restart', t('live.videoRestart'), 'restart')}
      <SeekBar
        mediaUrl={content.mediaUrl}
        duration={duration}
        span={span}
        at={position?.at ?? span.inS}
        onSeek={(seek) => onChange({ seek })}
      />
    </fieldset>
  );
}
