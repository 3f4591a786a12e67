import { useLayoutEffect, useRef } from 'react';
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
  /** By what they were found. */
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
  const area = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLElement>(null);
  const { ref, roving, onFocus } = useRowFocus(list, ids);
  const toggleDetails = useLatest((id: string) => onOpen(id === openId ? null : id));
  const { setActive } = roving;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another search begins at the top
  useLayoutEffect(() => {
    area.current?.scrollTo(0, 0);
    setActive(0);
  }, [search]);
  // A star moves its row to the top. Who works with keys goes along; the mouse is still over the next ones.
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever rows have changed their places
  useLayoutEffect(() => {
    list.current?.querySelector(':focus-visible')?.scrollIntoView({ block: 'nearest' });
  }, [found]);

  return (
    <div ref={area} className="scroll">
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
