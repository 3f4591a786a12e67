import { type FormEvent, type KeyboardEvent, useState } from 'react';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './TextTab.module.css';

/** A text of the operator's own, sent to the screens at once. */
export function TextTab() {
  const t = useT();
  const [text, setText] = useState('');
  const { busy, once } = useOnce();
  const blank = text.trim() === '';

  async function show(event: FormEvent) {
    event.preventDefault();
    if (blank || !(await once(() => orv.layers.set('slide', { kind: 'text', text })))) return;
    // What was typed meanwhile stays.
    setText((now) => (now === text ? '' : now));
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
        onChange={setText}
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
        <span className="key">Enter</span>
      </button>
    </form>
  );
}
