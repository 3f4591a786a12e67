/*
 * Shows where the key of one service comes from and lets the operator save or remove it. Saving
 * and removing both run through work, which blocks the buttons meanwhile and then shows the
 * outcome in the status line. The badge follows the studio state, while the outcome is local to
 * the row.
 */
import { type SubmitEvent, useRef, useState } from 'react';
import type { KeyStatus, ServiceKey } from '../../../../shared/app/serviceKeys.ts';
import { actOk, errorText, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import styles from './AiPanel.module.css';

/**
 * Tied to ServiceKey, so a service added to that type doesn't compile until it has a name and a
 * use here.
 */
const SERVICES = {
  deepgram: { name: 'Deepgram', use: 'ai.keyDeepgramFor' },
  anthropic: { name: 'Claude', use: 'ai.keyAnthropicFor' },
  apiBible: { name: 'API.Bible', use: 'ai.keyApiBibleFor' },
} as const satisfies Record<ServiceKey, object>;

const PLACES = { saved: 'ai.keySaved', env: 'ai.keyFromEnv', none: 'ai.keyNotSet' } as const satisfies Record<KeyStatus, string>;

/**
 * The tone is a CSS colour, such as var(--good), and goes into the style of the status line as it
 * is.
 */
interface Told {
  text: string;
  tone: string;
}

/** The key of an online service. What is typed stays in its field alone, and is gone from there when it is saved. */
export function KeyRow({ service }: { service: ServiceKey }) {
  const t = useT();
  const { name, use } = SERVICES[service];
  // With 'env' the form is left out, so a key from the environment can be neither replaced nor
  // removed in this row.
  const status = useStudio(({ state }) => state?.keys[service]) ?? 'none';
  // The field is uncontrolled, so the key never enters React's state. All that is kept of it is
  // whether it is blank.
  const field = useRef<HTMLInputElement>(null);
  const [blank, setBlank] = useState(true);
  const [busy, setBusy] = useState(false);
  const [told, tell] = useState<Told | null>(null);

  // The old message goes first, so it can't be taken for the outcome of the new action. An action
  // has to turn its failures into a result and not reject, because busy is cleared only after the
  // await.
  async function work(action: () => Promise<Told | null>) {
    setBusy(true);
    tell(null);
    tell(await action());
    setBusy(false);
  }

  // The field is emptied only after the key was accepted, so a refused one stays there to be
  // corrected.
  async function save(): Promise<Told> {
    const input = field.current;
    try {
      const { checked } = await orv.keys.set(service, input?.value ?? '');
      if (input) input.value = '';
      // Emptying the field from code fires no change event, so the save button has to be disabled
      // by hand.
      setBlank(true);
      // A key can be saved without having been checked, and then gets the tone of a warning.
      return checked
        ? { text: t('ai.keySavedOk', { name }), tone: 'var(--good)' }
        : { text: t('ai.keySavedUnchecked', { name }), tone: 'var(--warning)' };
    } catch (problem) {
      // The failure is told in this row, next to the key that caused it.
      return { text: errorText(problem), tone: 'var(--error)' };
    }
  }

  // When the removal fails the result is null, and the status line of the row stays empty.
  async function remove(): Promise<Told | null> {
    const removed = await actOk(() => orv.keys.remove(service));
    return removed ? { text: t('ai.keyRemoved', { name }), tone: 'var(--ink-quiet)' } : null;
  }

  // Without preventDefault the browser would send the form and load the page anew. A blank key or
  // a running action makes it do nothing, the same conditions that disable the button.
  function submit(event: SubmitEvent) {
    event.preventDefault();
    if (!blank && !busy) void work(save);
  }
  return (
    <li className={styles.key}>
      <p>
        <b data-i18n-skip>{name}</b>{' '}
        <span className="badge" style={{ '--tone': status === 'none' ? 'var(--ink-quiet)' : 'var(--tone-teal)' }}>
          {t(PLACES[status])}
        </span>{' '}
        <span className="hint">{t(use)}</span>
      </p>
      {status !== 'env' && (
        <form className={styles.buttons} onSubmit={submit}>
          <input
            ref={field}
            className="field"
            type="password"
            autoComplete="off"
            spellCheck={false}
            translate="no"
            placeholder={t('ai.keyPaste', { name })}
            aria-label={t('ai.keyPaste', { name })}
            onChange={({ target }) => setBlank(target.value.trim() === '')}
          />
          <button type="submit" className="button" disabled={busy || blank}>
            {t(busy ? 'ai.keyChecking' : 'ai.keySave')}
          </button>
          {status === 'saved' && (
            <button type="button" className="button quiet" disabled={busy} onClick={() => work(remove)}>
              {t('ai.keyRemove')}
            </button>
          )}
        </form>
      )}
      <p role="status" style={{ color: told?.tone }}>
        {told?.text}
      </p>
    </li>
  );
}
