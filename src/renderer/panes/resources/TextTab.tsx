import type { FormEvent, KeyboardEvent } from 'react';
import { create } from 'zustand';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './TextTab.module.css';

/** Not the tab's own: whoever looks something up in another tab finds what he has typed when he comes back. */
const useTyped = create(() => ({ text: '' }));
const type = (text: string) => useTyped.setState({ text });

/** A text of the operator's own, sent to the screens at once. */
export function TextTab() {
  const t = useT();
  const { text } = useTyped();
  const { busy, once } = useOnce();
  const blank = text.trim() === '';

  async function show(event: FormEvent) {
    event.preventDefault();
    if (blank || !(await once(() => orv.layers.set('slide', { kind: 'text', text })))) return;
    // What was typed meanwhile stays.
    if (useTyped.getState().text === text) type('');
  }
  function press(event: KeyboardEvent<HTMLTextAreaElement>) {
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return;
    event.preventDefault();
    event.currentTarget.form?.requestSubmit();
  }

  return (
    <form className={styles.form} onSubmit={show}>
      <TextArea
        data-takes-typing
        rows={4}
        aria-label={t('layers.text')}
        placeholder={t('layers.textPlaceholder')}
        value={text}
        onChange={type}
        onKeyDown={press}
      />
      <button
        type="submit"
        className="button main"
        disabled={blank}
        aria-busy={busy}
        title={blank ? t('layers.textPlaceholder') : undefined}
      >
        {t('layers.show')}
        <span className="key" data-i18n-skip>
          Enter
        </span>
      </button>
    </form>
  );
}
