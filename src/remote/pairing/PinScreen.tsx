/*
 * Shows the form that pairs this phone: PIN and name live in local state, are checked on submit
 * and go out through pairRequest. The token then goes up through `onPaired`, while a failure comes
 * back as a notice in the form. Notices are kept as functions of the translator, not as text, so
 * each render words them in the language of that moment.
 */
import { type FormEvent, useState } from 'react';
import { Mark } from '../kit/Mark.tsx';
import { LanguagePicker } from '../texts/LanguagePicker.tsx';
import { errorSay } from '../texts/RemoteError.ts';
import { type Say, useT } from '../texts/remoteT.ts';
import styles from './PinScreen.module.css';
import { pairRequest } from './pairRequest.ts';

interface Given {
  initialPin: string;
  initialName: string;
  notice: Say | null;
  /** This phone is being paired by itself. */
  busy: boolean;
  onPaired(token: string, name: string): void;
}

export function PinScreen({ initialPin, initialName, notice: initialNotice, busy, onPaired }: Given) {
  const t = useT();
  const [pin, setPin] = useState(initialPin);
  const [name, setName] = useState(initialName);
  // A Say is itself a function, and useState would call a bare one to get its first value; the
  // arrow makes it store the notice instead. `say` wraps its text for the same reason, since a
  // setter also calls a function that it is given.
  const [notice, setNotice] = useState<Say | null>(() => initialNotice);
  const [isPairing, setPairing] = useState(false);
  const isBusy = busy || isPairing;

  async function pair(event: FormEvent) {
    event.preventDefault();
    if (isPairing) return;
    const say = (text: Say | null) => setNotice(() => text);
    // Typing already drops everything but digits, but `initialPin` has not passed through that
    // filter. 123 stops here, before any request is made.
    if (!/^\d{4,8}$/.test(pin)) return say((t) => t('pairing.needPin'));
    if (!name.trim()) return say((t) => t('pairing.needName'));
    setPairing(true);
    say(null);
    try {
      // After a success `isPairing` stays true and the form stays locked; only the catch unlocks
      // it for another try.
      onPaired(await pairRequest(pin, name), name.trim());
    } catch (error) {
      say(errorSay(error, (t) => t('pairing.failed')));
      setPairing(false);
    }
  }

  return (
    <main className={styles.screen}>
      <form className={styles.form} onSubmit={pair}>
        <Mark className={styles.mark} />
        <h1>{t('app.title')}</h1>
        <p className="quiet">{t(busy ? 'pairing.pairing' : 'pairing.intro')}</p>
        <label className="field">
          {t('pairing.pin')}
          <input
            className={styles.pin}
            value={pin}
            onChange={({ target }) => setPin(target.value.replace(/\D/g, '').slice(0, 8))}
            inputMode="numeric"
            autoComplete="one-time-code"
            placeholder="••••••"
            disabled={isBusy}
          />
        </label>
        <label className="field">
          {t('pairing.name')}
          <input value={name} onChange={({ target }) => setName(target.value)} maxLength={40} autoComplete="off" disabled={isBusy} />
        </label>
        {notice && (
          <p className={styles.notice} role="alert">
            {notice(t)}
          </p>
        )}
        <button type="submit" className="button primary large" disabled={isBusy}>
          {t(isBusy ? 'pairing.busy' : 'pairing.pair')}
        </button>
        <LanguagePicker variant="compact" />
      </form>
    </main>
  );
}
