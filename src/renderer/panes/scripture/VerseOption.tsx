import { memo } from 'react';
import type { RovingItem } from '../../kit/lists/useRoving.ts';
import { useT } from '../../kit/useT.ts';
import type { VerseRow } from './reading.ts';
import styles from './VerseList.module.css';

interface VerseOptionProps extends RovingItem {
  row: VerseRow;
  /** That of the group which begins with it. */
  heading: string | null;
  selected: boolean;
  /** The AI heard it last. */
  heard: boolean;
}

/** Draws again only when something of its own changes: whole books are read in one list. */
export const VerseOption = memo(function VerseOption({ row, heading, selected, heard, tabIndex, ...roving }: VerseOptionProps) {
  const t = useT();
  const { text, ref } = row;
  const { verse } = ref;
  return (
    <div
      role="option"
      className={styles.verse}
      aria-selected={selected}
      aria-label={
        heading === null ? t('scripture.verseOption', { verse, text }) : t('scripture.verseOptionHeading', { heading, verse, text })
      }
      data-heard={heard || undefined}
      tabIndex={tabIndex}
      {...roving}
    >
      <b>{verse}</b>
      <span>{text}</span>
    </div>
  );
});
