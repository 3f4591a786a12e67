import { type CSSProperties, type KeyboardEvent, useLayoutEffect, useRef } from 'react';
import { LONGEST_TEXT } from '../../../shared/library/slideDocs.ts';
import type { TextStyle } from '../../../shared/library/textStyles.ts';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { ctrlOf } from '../../kit/keys.ts';
import { useT } from '../../kit/useT.ts';
import styles from './Stage.module.css';

interface StageTextProps {
  /** That of the element. */
  style: CSSProperties;
  align: TextStyle['align'];
  value: string;
  onChange: (typed: string) => void;
  /** By key, the operator stays with the element; else he has gone elsewhere. */
  onEnd: (byKey: boolean) => void;
}

/** Where the words of an element are typed: in its place, but plainly, so that small ones can be read as well. */
export function StageText({ style, align, value, onChange, onEnd }: StageTextProps) {
  const t = useT();
  const place = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the typing begins
  useLayoutEffect(() => {
    const field = place.current?.querySelector('textarea');
    field?.focus();
    // What only says how to begin is replaced by the first letter.
    if (value === t('slideEditor.defaultText')) field?.select();
    else field?.setSelectionRange(value.length, value.length);
  }, []);

  function press(event: KeyboardEvent) {
    if (event.nativeEvent.isComposing || (event.key !== 'Escape' && !(event.key === 'Enter' && ctrlOf(event)))) return;
    event.preventDefault();
    event.stopPropagation();
    onEnd(true);
  }
  return (
    <div ref={place} className={styles.typing} style={style} onPointerDown={(event) => event.stopPropagation()}>
      <TextArea
        dir="auto"
        style={{ textAlign: align }}
        aria-label={t('slideEditor.slideText')}
        aria-description={t('slideEditor.slideTextHint', { esc: 'Escape', key: 'Ctrl+Enter' })}
        maxLength={LONGEST_TEXT}
        value={value}
        onChange={onChange}
        onKeyDown={press}
        onBlur={() => onEnd(false)}
      />
    </div>
  );
}
