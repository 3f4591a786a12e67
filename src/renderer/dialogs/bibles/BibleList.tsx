import { useRef } from 'react';
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import { useRowFocus } from '../../kit/lists/useRowFocus.ts';
import { useWholeList } from '../../kit/lists/useWholeList.ts';
import { useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import styles from './BibleList.module.css';
import { BibleRow } from './BibleRow.tsx';
import type { useFavourites } from './useFavourites.ts';
import type { useInstalls } from './useInstalls.ts';

interface BibleListProps {
  /** What was searched for; another search is another list, which begins at its top. */
  search: string;
  found: readonly CatalogueEntry[];
  stars: ReturnType<typeof useFavourites>;
  installs: ReturnType<typeof useInstalls>;
  /** The entry whose details are shown. */
  openId: string | null;
  onOpen: (id: string | null) => void;
}

/** More than the dialog has room for. */
const FIRST_ROWS = 16;
/** Whoever looks for one further down types a few letters of it. */
const SHOWN = 150;

export function BibleList({ search, found, stars, installs, openId, onOpen }: BibleListProps) {
  const t = useT();
  const defaultId = useStudio(({ state }) => state?.settings['bible.translation']);
  const rows = found.slice(0, useWholeList(search) ? SHOWN : FIRST_ROWS);
  const ids = rows.map(({ id }) => id);
  const { ref, roving, onFocus } = useRowFocus(useRef<HTMLElement>(null), ids);
  const toggleDetails = useLatest((id: string) => onOpen(id === openId ? null : id));
  return (
    <div className="scroll">
      <ul ref={ref} className={styles.list} aria-label={t('bibleLibrary.list')} onFocus={onFocus} onKeyDown={roving.onKeyDown}>
        {rows.map((entry, index) => (
          <BibleRow
            key={entry.id}
            t={t}
            entry={entry}
            favourite={stars.favourites.has(entry.id)}
            isDefault={entry.id === defaultId}
            running={installs.runningOf(entry.id)}
            open={entry.id === openId}
            onStar={stars.toggle}
            onOpen={toggleDetails}
            onInstall={installs.install}
            {...roving.item(index)}
          />
        ))}
      </ul>
      {found.length > SHOWN && <p className={`hint ${styles.more}`}>{t('bibleLibrary.more', { shown: SHOWN, count: found.length })}</p>}
    </div>
  );
}
