/*
 * Lists the presentations of the library, with a search and with buttons to create one, import
 * files or start from notes. A change of the search runs the query again, and its answer is turned
 * into list entries that carry their finished texts. The import button and dropped files take the
 * same path through one import function, which reads the video setting of the tab. Importing ends
 * in a dialog or a short notice, and deleting asks first.
 */
import { useState } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { PresentationSummary } from '../../../shared/library/presentations.ts';
import type { DialogRequest } from '../../kit/dialogRequest.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { SearchField } from '../../kit/fields/SearchField.tsx';
import { Icon } from '../../kit/look/Icon.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { openingButton } from '../../kit/opening.ts';
import { useCan } from '../../kit/rights.ts';
import { act, notify, openWhenFree } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { getT, useT } from '../../kit/useT.ts';
import { BASE } from '../service/addToService.ts';
import { type LibraryEntry, LibraryRow } from './LibraryRow.tsx';
import styles from './LibraryTab.module.css';
import { type Found, ResourceList } from './ResourceList.tsx';
import { useFileDrop } from './useFileDrop.ts';

export function PresentationsTab() {
  const t = useT();
  const [search, setSearch] = useState('');
  // Lives as long as the tab is mounted. `ResourcesPane` keys its panel by tab, so after a visit
  // to another tab this is true again and the search is empty.
  const [keepVideo, setKeepVideo] = useState(true);
  // `t` is among the dependencies because the entries hold translated texts: with another
  // translator they have to be built anew. `found` stays null until the first answer.
  const found = useQuery<Found<LibraryEntry> | null>('presentations', () => findPresentations(search, t), [search, t], null);
  // The button and the drop share this one `once`, so `busy` stands for an import begun either
  // way.
  const { busy, once } = useOnce();
  /** Without paths the operator chooses the files. */
  const importFiles = (paths: string[] | null) => once(() => importPptx(paths, keepVideo));
  const drop = useFileDrop(importFiles);
  const mayAdd = useCan('library.create', 'presentation');
  // Only the reason is used: `RowActions` disables its delete button for anything but undefined.
  const mayDelete = useCan('library.delete', 'presentation');

  // The text for an empty list goes by `found.search`, not by `search`: it has to fit the answer
  // that is shown, not the words typed since.
  return (
    <div className={styles.tab} data-drop={drop.over} {...drop.props}>
      <div className={`sideways ${styles.tools}`}>
        <SearchField
          label={t('presentationsPane.search')}
          placeholder={t('presentationsPane.search')}
          value={search}
          onChange={setSearch}
        />
        <button type="button" className="button" disabled={!mayAdd.ok} {...openingButton(t, editorOf(null), mayAdd.why)}>
          <Icon name="plus" />
          {t('presentationsPane.new')}
        </button>
        <button type="button" className="button" disabled={!mayAdd.ok || busy} title={mayAdd.why} onClick={() => importFiles(null)}>
          {t(busy ? 'presentationsPane.importing' : 'presentationsPane.import')}
        </button>
        <button
          type="button"
          className="button"
          {...openingButton(t, { kind: 'notes' }, t('presentationsPane.fromNotesHint', { key: COMMANDS.notes.keys[0] }))}
        >
          {t('presentationsPane.fromNotes')}
        </button>
        <Check title={t('presentationsPane.keepVideoHint')} checked={keepVideo} onChange={setKeepVideo}>
          {t('presentationsPane.keepVideo')}
        </Check>
      </div>
      <ResourceList
        label={t('presentationsPane.list')}
        found={found}
        empty={t(found?.search ? 'presentationsPane.noMatch' : 'presentationsPane.empty')}
        row={(row) => (
          <LibraryRow
            key={row.resource.id}
            t={t}
            icon="presentation"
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
 * The search travels with its results. `ResourceList` goes back to the top when `found.search`
 * changes, so a fresh answer to the same search leaves the scroll position alone.
 */
async function findPresentations(search: string, t: Translator): Promise<Found<LibraryEntry>> {
  const presentations = await orv.presentations.list(search);
  return { search, resources: presentations.map((presentation) => entryOf(presentation, t)) };
}

/**
 * The id serves twice, as the key of the row and as the `refId` by which a service item points to
 * the presentation. PowerPoint is named only for the source `pptx`.
 */
const entryOf = ({ id, title, source, slideCount: count }: PresentationSummary, t: Translator): LibraryEntry => ({
  id,
  draft: { ...BASE, type: 'presentation', refId: id },
  label: title,
  second: parts(t('presentationsPane.slides', { count }), source === 'pptx' && 'PowerPoint'),
  spoken: t('presentationsPane.itemLabel', { title, count }),
});

/**
 * The button for a new presentation passes null; an existing one is named by its id.
 */
const editorOf = (presentationId: string | null): DialogRequest => ({ kind: 'slides', presentationId });

/**
 * Stands outside of the component, where no hook can be called, so the translator comes from
 * `getT()` at the moment of the click.
 */
async function remove({ id, label: title }: LibraryEntry): Promise<void> {
  if (await ask(getT()('presentationsPane.deleteConfirm', { title }))) await act(() => orv.presentations.remove(id));
}

async function importPptx(paths: string[] | null, keepVideo: boolean): Promise<void> {
  // A rejection skips all reporting below and reaches the `once` of the tab.
  const { ids, warnings } = await orv.presentations.importPptx(paths, keepVideo);
  const t = getT();
  // The notes name their files themselves.
  if (warnings.length > 0) {
    // Warnings go before the count: 3 ids with 1 warning open the dialog and give no notice, 3 ids
    // without warnings give a notice with the count 3, and an empty result says nothing.
    openWhenFree({ kind: 'imported', title: 'presentationsPane.importedTitle', result: { items: [], warnings } });
  } else if (ids.length > 0) notify(t('presentationsPane.imported', { count: ids.length }));
}
