/*
 * Gives incoming and outgoing cues their common frame: the cue's own controls as children, then a
 * button to remove it. It also moves the focus to a row that has just been added.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import type { MidiMapping } from '../../../../shared/library/midiMappings.ts';
import { firstClick } from '../../../kit/firstClick.ts';
import { ToolButton } from '../../../kit/ToolButton.tsx';
import { useT } from '../../../kit/useT.ts';
import styles from './MidiTab.module.css';

export interface CueProps {
  cue: MidiMapping;
  /** By the operator, just now. */
  added: boolean;
  /**
   * Takes only the fields that change; the others are kept.
   */
  onChange: (patch: Partial<MidiMapping>) => void;
  onRemove: () => void;
}

export function CueRow({ added, onRemove, children }: Pick<CueProps, 'added' | 'onRemove'> & { children: ReactNode }) {
  const t = useT();
  const row = useRef<HTMLLIElement>(null);
  // It stands below the others, maybe out of sight.
  useEffect(() => {
    // The children stand before the remove button, so the first match is a control of the cue: for
    // an incoming one, the button that learns a message.
    if (added) row.current?.querySelector<HTMLElement>('button, select')?.focus();
  }, [added]);
  return (
    <li ref={row} className={styles.cue}>
      <div className={styles.words}>{children}</div>
      <ToolButton name={t('midi.removeCue')} onClick={firstClick(onRemove)}>
        ✕
      </ToolButton>
    </li>
  );
}
