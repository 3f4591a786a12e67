/*
 * Draws waveforms from computed bars, and asks for the length of a film that is chosen by button.
 */
import { useState } from 'react';
import { useMediaDuration } from '../../src/renderer/kit/media/mediaFacts.ts';
import { Waveform } from '../../src/renderer/kit/media/Waveform.tsx';
import { duration } from '../../src/renderer/kit/times.ts';
import { mediaUrl } from '../../src/shared/library/mediaUrl.ts';
import styles from './ControlsPage.module.css';
import { Group, State } from './State.tsx';

/**
 * Two sine waves added, so the bars look uneven yet are the same on each load. The weights 60 and
 * 40 keep each bar within 0 to 100: index 3 gives 19.6 + 39.9, rounded to 60.
 */
const BARS = Array.from({ length: 120 }, (_, index) => Math.round(Math.abs(60 * Math.sin(index / 9) + 40 * Math.sin(index / 2))));

export function Films() {
  return (
    <Group title="Film and sound">
      <State name="sound" width={152}>
        <Waveform bars={BARS} />
      </State>
      <State name="played from a quarter on" width={152}>
        <Waveform bars={BARS} progress={0.6} span={{ from: 0.25, to: 1 }} />
      </State>
      <State name="silent" width={152}>
        <Waveform bars={null} />
      </State>
      <Length />
    </Group>
  );
}

/** How long the chosen film is. */
function Length() {
  const [film, choose] = useState<string | null>(null);
  // The hook runs on each render, with null until a film is chosen; 'short' then asks for
  // short.webm.
  const seconds = useMediaDuration(film && mediaUrl(film, `${film}.webm`));
  return (
    <State name={film ? `${film}: ${duration(seconds) || 'length not known'}` : 'length'}>
      <div className={styles.states}>
        {['short', 'lost'].map((name) => (
          <button key={name} type="button" className="button" onClick={() => choose(name)}>
            Film {name}
          </button>
        ))}
      </div>
    </State>
  );
}
