/*
 * Shows the time of a countdown item with buttons that shorten, pause or resume, lengthen and
 * restart it. A press only sends a command through orv.show.countdown; time and pause are read
 * from the item passed in, so the display changes when that does. A tick redraws the time in
 * between.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { CountdownControl } from '../../../shared/show/countdown.ts';
import { formatCountdown, shownEnd } from '../../../shared/show/countdownText.ts';
import type { ResolvedItem } from '../../../shared/show/showState.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { useTick } from '../thumbnails/useTick.ts';
import styles from './status.module.css';

/** Nothing for an item that is no countdown. */
export function CountdownControls({ item: { countdownEndsAt: endsAt, countdownPausedLeft: pausedLeft } }: { item: ResolvedItem }) {
  // The hooks sit in a component of their own, so the tick runs only while there is a countdown;
  // hooks could not be called after an early return here.
  return endsAt === null ? null : <Controls endsAt={endsAt} pausedLeft={pausedLeft} />;
}

/**
 * `pausedLeft` is null while the countdown runs.
 */
function Controls({ endsAt, pausedLeft }: { endsAt: number; pausedLeft: number | null }) {
  const t = useT();
  // With the countdown on the monitor above.
  useTick(true);
  // One reading serves both the end and the text, so the two are worked out for the same moment.
  const now = Date.now();
  const { text } = formatCountdown(shownEnd({ endsAt, pausedLeft }, now), now, { overtime: true });
  // Compared with null and not by truth, since a countdown paused with 0 left is still paused.
  const paused = pausedLeft !== null;
  // Makes the handler for a button. Pause and resume are the same command, 'toggle', so the press
  // does not say which of them it wants.
  const control = (wanted: CountdownControl) => () => act(() => orv.show.countdown(wanted));
  // Label and title for a button whose command has a key; the title names the first one. Restart
  // is given its texts directly, without a key.
  const withKey = (label: string, key: string) => ({ 'aria-label': label, title: t('live.countdownKeyHint', { label, key }) });

  return (
    <fieldset className={styles.countdown} aria-label={t('live.countdownControls')}>
      <Icon name="countdown" />
      <span className="cut">{t('live.countdown')}</span>
      <span className={styles.time} data-paused={paused}>
        {text}
      </span>
      {paused && <span className="badge">{t('live.countdownPaused')}</span>}
      <button
        type="button"
        className="button small"
        {...withKey(`−1 · ${t('live.countdownLess')}`, COMMANDS.countdownLess.keys[0])}
        onClick={control('subtract')}
      >
        −1
      </button>
      <button
        type="button"
        className="button small icon-only"
        aria-pressed={paused}
        {...withKey(t(paused ? 'live.countdownResume' : 'live.countdownPause'), COMMANDS.countdown.keys[0])}
        onClick={control('toggle')}
      >
        <Icon name={paused ? 'play' : 'pause'} />
      </button>
      <button
        type="button"
        className="button small"
        {...withKey(`+1 · ${t('live.countdownMore')}`, COMMANDS.countdownMore.keys[0])}
        onClick={control('add')}
      >
        +1
      </button>
      <button
        type="button"
        className="button small icon-only"
        aria-label={t('live.countdownRestart')}
        title={t('live.countdownRestart')}
        onClick={control('restart')}
      >
        <Icon name="restart" />
      </button>
    </fieldset>
  );
}
