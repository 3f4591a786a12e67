/*
 * Lets the operator search, filter, install and import Bible translations. The catalogue is merged
 * with the Bibles in the studio state, sorted by language, put in list order with the favourites,
 * and then narrowed by filter and search. Each step is memoised on its own inputs, so typing
 * repeats only the last one. BibleList draws the result and gets the favourites and installs
 * whole, while this component holds the search, the filter and the open row.
 */
import { useMemo, useState } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { words } from '../../../shared/library/words.ts';
import { SearchField } from '../../kit/fields/SearchField.tsx';
import { useRoving } from '../../kit/lists/useRoving.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { Modal } from '../../kit/modals/Modal.tsx';
import { notify, useStudio } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './BibleLibraryDialog.module.css';
import { BibleList } from './BibleList.tsx';
import { byLanguage, FILTERS, type Filter, inListOrder, passes, withTextsHere } from './bibleEntries.ts';
import { useCatalogue } from './useCatalogue.ts';
import { useFavourites } from './useFavourites.ts';
import { useInstalls } from './useInstalls.ts';

/**
 * Typed as a full record, so a new filter does not compile until it has a label.
 */
const FILTER_LABELS: Readonly<Record<Filter, PlainKey>> = {
  all: 'bibleLibrary.filterAll',
  installed: 'bibleLibrary.filterInstalled',
  favourites: 'bibleLibrary.filterFavourites',
  available: 'bibleLibrary.filterAvailable',
  online: 'bibleLibrary.filterOnline',
  licence: 'bibleLibrary.filterLicence',
};

/** All translations that the program knows of: those that can be read, those that can be had, and those that need a licence. */
export function BibleLibraryDialog({ onClose }: { onClose: () => void }) {
  const t = useT();
  // Undefined without a state, and then treated as an empty list below.
  const bibles = useStudio(({ state }) => state?.bibles);
  const { catalogue, loading, refresh } = useCatalogue();
  // Kept whole for BibleList, which also needs the toggle; only the set of favourites takes part
  // in the sorting and filtering here.
  const stars = useFavourites();
  const { favourites } = stars;
  const installs = useInstalls();
  // The import button is merely aria-disabled and still takes clicks, so the import runs through
  // this wrapper instead of being called directly.
  const { busy: importing, once } = useOnce();
  const [search, setSearch] = useState('');
  const [filter, setFilter] = useState<Filter>('all');
  // A single id, so opening the details of one row closes those of another.
  const [openId, setOpenId] = useState<string | null>(null);
  // Remarks from the last import that succeeded. They stay in view until another one replaces them
  // or the dialog closes.
  const [notes, setNotes] = useState<readonly string[]>([]);

  // The numbers on the filter buttons are counted from these entries and not from the found ones,
  // so they stay the same while the operator types.
  const entries = useMemo(() => withTextsHere(catalogue?.entries ?? [], bibles ?? []), [catalogue, bibles]);
  // Does not depend on the favourites: a star leaves this result alone and repeats only the steps
  // after it.
  const sorted = useMemo(() => byLanguage(entries, t.locale), [entries, t.locale]);
  const ordered = useMemo(() => inListOrder(sorted, favourites), [sorted, favourites]);
  const found = useMemo(() => {
    // The search text goes through the same helper that the library search uses, once per search
    // rather than once per entry.
    const wanted = words(search.trim());
    // An entry has to pass both the filter and the search. The match is on any part of its words,
    // so a few letters from the middle of a name are enough. The prepared words are dropped
    // afterwards, as the list needs only the entries.
    return ordered.filter((one) => passes(one.entry, filter, favourites) && one.words.includes(wanted)).map(({ entry }) => entry);
  }, [ordered, filter, favourites, search]);
  // The arrow keys move along the filters, beginning with the one that is chosen.
  const chips = useRoving(FILTERS.length, FILTERS.indexOf(filter), 'horizontal');

  const importFile = () =>
    once(async () => {
      const imported = await orv.bible.importFile();
      // No result means that nothing was imported; the notes of an earlier import then stay as
      // they are.
      if (!imported) return;
      const { abbreviation, name } = imported.translation;
      notify(t('bibleLibrary.imported', { name: parts(abbreviation, name) }));
      // Set even when empty, which clears the remarks of the import before.
      setNotes(imported.notes);
    });

  return (
    <Modal
      title={t('bibleLibrary.title')}
      size="lg"
      onClose={onClose}
      footer={
        <>
          <p className="hint">{t('bibleLibrary.footer')}</p>
          <button type="button" className="button large" aria-busy={loading} onClick={refresh}>
            {t('bibleLibrary.refresh')}
          </button>
        </>
      }
    >
      <div className={styles.library}>
        <div className={styles.tools}>
          <SearchField
            label={t('bibleLibrary.search')}
            placeholder={t('bibleLibrary.searchPlaceholder')}
            value={search}
            onChange={setSearch}
          />
          <button
            type="button"
            className="button"
            title={t('bibleLibrary.importHint')}
            aria-disabled={importing}
            aria-busy={importing}
            onClick={importFile}
          >
            <Icon name="plus" />
            {t('bibleLibrary.import')}
          </button>
        </div>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset would need a legend of its own */}
        <div ref={chips.ref} className={styles.filters} role="group" aria-label={t('bibleLibrary.show')} onKeyDown={chips.onKeyDown}>
          {FILTERS.map((one, index) => (
            <button
              key={one}
              type="button"
              className="button small"
              aria-pressed={one === filter}
              onClick={() => setFilter(one)}
              {...chips.item(index)}
            >
              {t(FILTER_LABELS[one])}
              <span className={styles.count}>
                {entries.filter((entry) => passes(entry, one, favourites)).length.toLocaleString(t.locale)}
              </span>
            </button>
          ))}
        </div>
        {catalogue?.offline && <p className={styles.warning}>{t('bibleLibrary.offlineList')}</p>}
        {notes.length > 0 && (
          <p className={styles.warning}>
            {t('bibleLibrary.importNotes')} {parts(...notes)}
          </p>
        )}
        {installs.failed.length > 0 && (
          <div className={styles.failures}>
            {installs.failed.map(({ id, label, error }) => (
              <p key={id} className="trouble" role="alert">
                {t('bibleLibrary.failed', { name: label, error: error ?? '' })}
                <button type="button" className={styles.retry} onClick={() => installs.install(id)}>
                  {t('bibleLibrary.retry')}
                </button>
              </p>
            ))}
          </div>
        )}
        {!catalogue && loading && <p className="empty">{t('bibleLibrary.loading')}</p>}
        {catalogue && found.length === 0 && <p className="empty">{t('bibleLibrary.none')}</p>}
        {found.length > 0 && (
          <BibleList search={`${filter} ${search}`} found={found} stars={stars} installs={installs} openId={openId} onOpen={setOpenId} />
        )}
      </div>
    </Modal>
  );
}
