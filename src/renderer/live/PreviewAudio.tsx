/*
 * Gives the operator a button that plays and pauses the sound file of an item. The click only asks
 * the audio element to play or pause; the element's own events then set `playing`, from which the
 * button takes its look and words. Volume is left to `useMonitorSound`, which gets the element and
 * the volume of the item.
 */
import { useRef, useState } from 'react';
import { pageAddress } from '../../bridge/pageAddress.ts';
import type { ItemAudio } from '../../shared/show/showState.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { errorText } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { useMonitorSound } from './monitors/monitorSound.ts';
import styles from './PreviewAudio.module.css';

/** Plays the sound of an item in Preview to the operator alone, when he asks for it. */
export function PreviewAudio({ audio: { url, title, settings } }: { audio: ItemAudio }) {
  const t = useT();
  const player = useRef<HTMLAudioElement>(null);
  // Set by the events and not by the click, so the button also goes back when the sound comes to
  // its end by itself.
  const [playing, setPlaying] = useState(false);
  useMonitorSound(player, settings.volume);

  // `play` gives a promise that fails when the sound cannot be played or is paused before it has
  // begun. Awaiting it inside the `try` brings that failure to the `catch`.
  async function toggle() {
    try {
      if (playing) player.current?.pause();
      else await player.current?.play();
    } catch (problem) {
      orv.logError(`Preview sound: ${errorText(problem)}`);
    }
  }
  return (
    <div className={styles.track}>
      {/* biome-ignore lint/a11y/useMediaCaption: a sound file has none */}
      <audio
        ref={player}
        src={pageAddress(url)}
        crossOrigin="anonymous"
        onPlay={() => setPlaying(true)}
        onPause={() => setPlaying(false)}
        onEnded={() => setPlaying(false)}
      />
      <button type="button" className="button small" aria-pressed={playing} title={t('sound.previewPlayHint')} onClick={toggle}>
        <Icon name={playing ? 'pause' : 'play'} />
        {t(playing ? 'sound.previewPause' : 'sound.previewPlay')}
      </button>
      <span className="cut" data-i18n-skip>
        {title}
      </span>
    </div>
  );
}
