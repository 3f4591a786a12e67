/*
 * Lists the songs of the library, with a search and with buttons to write a new song or import
 * files. The search drives a query whose answer is mapped to list entries and handed to the shared
 * list. Files reach the same import function from the button and from a drop, and its outcome is
 * shown as a dialog when there are warnings, otherwise as a notice.
 */
import { useState } from 'react';
import type { SongSummary } from '../../../shared/library/songs.ts';
import type { DialogRequest } from '../../kit/dialogRequest.ts';
import { SearchField } from '../../kit/fields/SearchField.tsx';
import { Icon } from '../../kit/look/Icon.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { openingButton } from '../../kit/opening.ts';
import { useCan } from '../../kit/rights.ts';
import { act, notify, openWhenFree } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { getT, useT } from '../../kit/useT.ts';
import { BASE } from '../service/addToService.ts';
import { type LibraryEntry, LibraryRow } from './LibraryRow.tsx';
import styles from './LibraryTab.module.css';
import { type Found, ResourceList } from './ResourceList.tsx';
import { useFileDrop } from './useFileDrop.ts';

export function SongsTab() {
  const t = useT();
  const [search, setSearch] = useState('');
  // Unlike the presentations, the entries hold no translated text, so the search is the only
  // dependency.
  const found = useQuery<Found<LibraryEntry> | null>('songs', () => findSongs(search), [search], null);
  const drop = useFileDrop(importSongs);
  const mayAdd = useCan('library.create', 'song');
  const mayDelete = useCan('library.delete', 'song');

  // The import button calls `importSongs` through an arrow function, as the click event would
  // otherwise arrive as `paths`. What to say of an empty list is decided by the search that was
  // answered, not by the one being typed.
  return (
    <div className={styles.tab} data-drop={drop.over} {...drop.props}>
      <div className={`sideways ${styles.tools}`}>
        <SearchField label={t('resources.searchSongsLabel')} placeholder={t('resources.searchSongs')} value={search} onChange={setSearch} />
        <button type="button" className="button" disabled={!mayAdd.ok} {...openingButton(t, editorOf(null), mayAdd.why)}>
          <Icon name="plus" />
          {t('resources.newSong')}
        </button>
        <button
          type="button"
          className="button"
          disabled={!mayAdd.ok}
          title={mayAdd.why ?? t('resources.importSongsHint')}
          onClick={() => importSongs()}
        >
          {t('resources.importSongs')}
        </button>
      </div>
      <ResourceList
        label={t('resources.songs')}
        found={found}
        empty={t(found?.search ? 'resources.noSongsMatch' : 'resources.noSongs')}
        row={(row) => (
          <LibraryRow
            key={row.resource.id}
            t={t}
            icon="song"
            editorOf={editorOf}
            onDelete={remove}
            deleteBlocked={mayDelete.why}
            {...row}
          />
        )}
      />
    </div>
  );
}

/**
 * The search goes back with the songs, because the list starts at the top again only when that
 * value changes.
 */
async function findSongs(search: string): Promise<Found<LibraryEntry>> {
  const songs = await orv.songs.list(search);
  return { search, resources: songs.map(entryOf) };
}

/**
 * The guard on `ccliNumber` keeps a bare prefix from showing for a song without a number. The
 * number is seen but not spoken: title "A", no first line and author "B" are read as "A, B".
 */
const entryOf = ({ id, title, firstLine, author, ccliNumber }: SongSummary): LibraryEntry => ({
  id,
  draft: { ...BASE, type: 'song', refId: id },
  label: title,
  second: parts(firstLine, author, ccliNumber && `CCLI ${ccliNumber}`),
  spoken: [title, firstLine, author].filter(Boolean).join(', '),
});

/**
 * Null, as the button for a new song passes it, stands for a song that does not exist yet.
 */
const editorOf = (songId: string | null): DialogRequest => ({ kind: 'song', songId });

/**
 * The removal runs only after the question was answered with yes.
 */
async function remove({ id, label: title }: LibraryEntry): Promise<void> {
  if (await ask(getT()('resources.deleteSongConfirm', { title }))) await act(() => orv.songs.remove(id));
}

/** Without paths the operator chooses the files. */
async function importSongs(paths?: string[]): Promise<void> {
  // Without a result from `act` the function ends here, and neither dialog nor notice follows.
  const added = await act(() => orv.songs.import(paths));
  if (!added) return;
  // Fetched after the wait, so the notice uses the translator that is current when the import
  // ends.
  const t = getT();
  const { ids, items, warnings } = added;
  if (warnings.length > 0) {
    // The dialog gets the titles alone, not the whole items. With 5 songs and 1 warning it lists
    // the titles of `items` beside the warning, and the notice with the count is left out.
    const result = { items: items.map(({ title }) => title), warnings };
    openWhenFree({ kind: 'imported', title: 'resources.songsImportedTitle', result });
  } else if (ids.length > 0) notify(t('resources.songsImported', { count: ids.length }));
}
