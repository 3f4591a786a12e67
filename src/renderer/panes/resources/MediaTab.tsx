/*
 * Shows the media library as a grid of tiles that can be searched, narrowed to one kind, and added
 * to by a button or by dropping files. The search text and the kind drive a query, and its answer
 * carries the text it was made for. The rights read here govern the import button and the entries
 * of each tile's menu. After an import the new files are also measured, so that the operator hears
 * of those that cannot be shown.
 */
import { useState } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import type { MediaKind } from '../../../shared/library/mediaKinds.ts';
import { Radios } from '../../kit/fields/Radios.tsx';
import { SearchField } from '../../kit/fields/SearchField.tsx';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';
import { useCan } from '../../kit/rights.ts';
import { act, notify, useStudio } from '../../kit/studio.ts';
import { useQuery } from '../../kit/useQuery.ts';
import { getT, useT } from '../../kit/useT.ts';
import { mediaDraft, mediaMenu } from '../media/mediaMenu.ts';
import { reportUnshowable } from '../media/readMedia.ts';
import styles from './LibraryTab.module.css';
import { type MediaFile, MediaTile } from './MediaTile.tsx';
import { type Found, ResourceList } from './ResourceList.tsx';
import { transferOf } from './transferText.ts';
import { useFileDrop } from './useFileDrop.ts';

/**
 * Null stands for all kinds, and is passed to the library as it is.
 */
type Kind = MediaKind | null;

const KINDS: readonly { value: Kind; label: PlainKey }[] = [
  { value: null, label: 'mediaPane.all' },
  { value: 'image', label: 'mediaPane.images' },
  { value: 'video', label: 'mediaPane.videos' },
  { value: 'audio', label: 'mediaPane.audio' },
];

/** Pictures, films and sounds. */
export function MediaTab() {
  const t = useT();
  const [search, setSearch] = useState('');
  const [kind, setKind] = useState<Kind>(null);
  // Null until there is an answer, which differs from an answer without files. The function reads
  // `search` and `kind`, so both must be in the dependencies, or the tiles would belong to an
  // earlier filter.
  const found = useQuery<FoundFiles | null>('media', () => findFiles(search, kind), [search, kind], null);
  const logoId = useStudio(({ state }) => state?.settings['production.logoMediaId']);
  const transfers = useStudio(({ state }) => state?.cloud.transfers) ?? [];
  // Dropped files and the button share one import; only a drop hands over paths.
  const drop = useFileDrop(importFiles);
  const mayCreate = useCan('library.create', 'media');
  const canEdit = useCan('library.edit', 'media');
  const canDelete = useCan('library.delete', 'media');
  const canAdd = useCan('service.edit', 'service_item');

  return (
    <div className={styles.tab} data-drop={drop.over} {...drop.props}>
      <div className={`sideways ${styles.tools}`}>
        <SearchField label={t('mediaPane.searchLabel')} placeholder={t('mediaPane.search')} value={search} onChange={setSearch} />
        <Radios label={t('mediaPane.kind')} value={kind} options={KINDS} onChange={setKind} />
        <button type="button" className="button" disabled={!mayCreate.ok} title={mayCreate.why} onClick={() => importFiles()}>
          <Icon name="plus" />
          {t('mediaPane.addFiles')}
        </button>
        <button
          type="button"
          className="button"
          {...openingButton(t, { kind: 'store' }, t('mediaPane.storeHint', { key: COMMANDS.store.keys[0] }))}
        >
          {t('mediaPane.store')}
        </button>
      </div>
      <ResourceList
        label={t('mediaPane.list')}
        found={found}
        empty={t(found?.typed ? 'mediaPane.noMatch' : 'mediaPane.empty')}
        className={styles.tiles}
        orientation="grid"
        row={(row) => {
          // The id ties the tile to two things outside the list: the setting that names the logo,
          // and the cloud transfers, among which its own is looked up.
          const { id } = row.resource;
          return <MediaTile key={id} t={t} isLogo={id === logoId} transfer={transferOf(transfers, id)} {...row} />;
        }}
        menu={({ file }, chosen, clearChosen) =>
          mediaMenu(file, { canEdit, canDelete, canAdd, chosen: chosen.map((other) => other.file), clearChosen })
        }
      />
    </div>
  );
}

/**
 * The text that this answer was found with. The message for an empty grid depends on it and not on
 * the field, which may already hold newer text.
 */
interface FoundFiles extends Found<MediaFile> {
  typed: string;
}

async function findFiles(typed: string, kind: Kind): Promise<FoundFiles> {
  const files = await orv.media.list(typed, kind);
  // Kind and text are joined so that a change of either gives another search: `image` with "choir"
  // gives "image choir", and all kinds without text give "null ".
  return { typed, search: `${kind} ${typed}`, resources: files.map(resourceOf) };
}

/**
 * Keeps the whole file next to the draft, because the menu is built from files and takes them back
 * out of the chosen rows.
 */
const resourceOf = (file: MediaItem): MediaFile => ({ id: file.id, draft: mediaDraft(file), label: file.fileName, file });

/** Without paths the operator chooses the files. */
async function importFiles(paths?: string[]): Promise<void> {
  // No result and an empty list end alike, without a notice: nothing was added.
  const added = await act(() => orv.media.import(paths));
  if (!added?.length) return;
  notify(getT()('mediaPane.filesAdded', { count: added.length }));
  // Comes after the notice because it reads the files one after the other, which can take seconds
  // for each. Its error names five files at most: of seven that cannot be shown, five names and an
  // ellipsis appear, with the count of seven.
  await reportUnshowable(added);
}
