/*
 * Lets this studio follow another one, given its address and PIN. The studio state decides what is
 * shown: the form while following is off or unknown, otherwise the status with a button to stop.
 * Starting sends the typed values to the app, and the switch to the status comes with the new
 * state, not from the form.
 */
import { type FormEvent, useState } from 'react';
import type { FollowStatus } from '../../../../shared/remote/status.ts';
import { act, notify, useStudio } from '../../../kit/studio.ts';
import { useOnce } from '../../../kit/useOnce.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { keepDigits } from './keepDigits.ts';
import styles from './RemoteTab.module.css';

export function FollowSection() {
  const t = useT();
  const follow = useStudio(({ state }) => state?.follow);
  // Both texts live here and not in the form, so the address is still there when following stops
  // and the form returns.
  const [leader, setLeader] = useState('');
  const [pin, setPin] = useState('');
  const { busy, once } = useOnce();

  // The browser would otherwise submit the form and load the page anew.
  async function start(event: FormEvent) {
    event.preventDefault();
    // On failure both fields stay as typed, so the operator can correct them and try again. Only
    // success clears the PIN.
    if (!(await once(() => orv.follow.start(leader, pin)))) return;
    setPin('');
    notify(t('remotePanel.following', { leader }));
  }

  // An error still counts as not off, so the stop button is also the way from a failure back to
  // the form. The form can be sent only with an address that is more than spaces and a PIN of
  // exactly 6 characters, and not while a start is under way.
  return (
    <Section name={t('remotePanel.followTitle')} title={t('remotePanel.followHeading')} hint={t('remotePanel.followIntro')}>
      {follow && follow.state !== 'off' ? (
        <div className={styles.line}>
          <Status {...follow} />
          <button type="button" className="button" onClick={() => act(() => orv.follow.stop())}>
            {t('remotePanel.stopFollowing')}
          </button>
        </div>
      ) : (
        <form className={styles.line} onSubmit={start}>
          <input
            className={`field ${styles.leader}`}
            aria-label={t('remotePanel.leaderAddress')}
            placeholder="192.168.1.20"
            value={leader}
            onChange={({ target }) => setLeader(target.value)}
          />
          <input
            className={`field ${styles.leaderPin}`}
            aria-label={t('remotePanel.leaderPin')}
            placeholder="PIN"
            data-i18n-skip
            inputMode="numeric"
            autoComplete="off"
            maxLength={6}
            value={pin}
            onChange={({ target }) => setPin(keepDigits(target))}
          />
          <button type="submit" className="button" disabled={busy || !leader.trim() || pin.length !== 6}>
            {t(busy ? 'remotePanel.connecting' : 'remotePanel.follow')}
          </button>
        </form>
      )}
    </Section>
  );
}

/**
 * Error and connecting return early; what remains is told as following, with the delay if one is
 * known.
 */
function Status({ state, leader, error, latencyMs }: FollowStatus) {
  const t = useT();
  const known = { leader: leader ?? '' };
  if (state === 'error') return <p className="trouble">{t('remotePanel.stopped', { error: error ?? '' })}</p>;
  if (state === 'connecting') return <p className={styles.waits}>{t('remotePanel.reconnecting', known)}</p>;
  // A missing latency stays undefined and hides the delay, while 0 is shown, as 0.0 in English.
  const ms = latencyMs?.toLocaleString(t.locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 });
  return (
    <p className={styles.follows}>
      {t('remotePanel.following', known)} {ms !== undefined && <span className="hint">{t('remotePanel.behind', { ms })}</span>}
    </p>
  );
}
