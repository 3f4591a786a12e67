/*
 * Builds the menu entries for files of the media library, and the drafts by which such files enter
 * a service. A single file gets the full menu, while a file within a selection of several gets a
 * shorter one that acts on them together. The caller passes in the rights; a missing right
 * disables its entries and gives them the reason, but does not remove them.
 */
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import type { MenuEntry } from '../../kit/menus/menu.ts';
import { openingEntry } from '../../kit/opening.ts';
import { scheduleEntry } from '../../kit/schedules.ts';
import { act, open } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { addAllToService, addToService, BASE } from '../service/addToService.ts';

interface Right {
  ok: boolean;
  why?: string;
}

/** What the menus of the library's files are made from, at the moment when one opens. */
export interface MediaMenuContext {
  canEdit: Right;
  canDelete: Right;
  /** To the service. */
  canAdd: Right;
  /** In the order in which they are listed. */
  chosen: readonly MediaItem[];
  clearChosen(): void;
}

/**
 * Refers to the file by its id and starts without overrides; nothing else of the file is needed,
 * hence the narrow parameter.
 */
export const mediaDraft = ({ id }: Pick<MediaItem, 'id'>): ItemDraft => ({ ...BASE, type: 'media', refId: id, overrides: {} });

const SEPARATOR = { kind: 'separator', id: 'separator' } as const;

export function mediaMenu(file: MediaItem, context: MediaMenuContext): MenuEntry[] {
  const { canEdit, canDelete, canAdd, chosen } = context;
  // The selection counts only when the menu opens on one of its files: with A and B chosen, a menu
  // on A concerns both, but one on C concerns C alone. A selection of one file gets the full menu
  // too.
  if (chosen.length > 1 && chosen.some(({ id }) => id === file.id)) return chosenMenu(context);

  const t = getT();
  const { id, kind, fileName } = file;
  const draft = mediaDraft(file);
  return [
    {
      id: 'rename',
      label: t('workspace.rename'),
      ...given(canEdit),
      onSelect: () => open({ kind: 'rename', target: 'media', id, fileName }),
    },
    {
      id: 'add',
      label: t('workspace.addToService'),
      keys: LOCAL_KEYS.listAdd.keys[0],
      ...given(canAdd),
      onSelect: () => addMediaToService([file]),
    },
    {
      id: 'preview',
      label: t('workspace.preview'),
      keys: LOCAL_KEYS.listPreview.keys[0],
      onSelect: () => act(() => orv.show.preview({ draft })),
    },
    scheduleEntry(t('workspace.schedule'), { target: { kind: 'drafts', drafts: [draft] }, name: fileName }),
    ...(kind === 'image'
      ? [
          {
            id: 'editPicture',
            label: t('workspace.editPicture'),
            ...given(canEdit),
            ...openingEntry(t, { kind: 'picture', mediaId: id }),
          },
        ]
      : []),
    { id: 'properties', label: t('workspace.properties'), onSelect: () => open({ kind: 'media', mediaId: id }) },
    SEPARATOR,
    {
      id: 'delete',
      label: t('workspace.deleteFromLibrary'),
      danger: true,
      ...given(canDelete),
      // Nothing is deleted here: this opens a dialog with the ids, in the same form as for several
      // files.
      onSelect: () => open({ kind: 'deleteMedia', ids: [id] }),
    },
  ];
}

function chosenMenu({ canDelete, canAdd, chosen, clearChosen }: MediaMenuContext): MenuEntry[] {
  const t = getT();
  const count = chosen.length;
  // The schedule entry is named after the first chosen file. The fallback only satisfies the type,
  // since this menu is built for two files or more.
  const name = chosen[0]?.fileName ?? '';
  return [
    { id: 'add', label: t('workspace.addSelected'), ...given(canAdd), onSelect: () => addMediaToService(chosen) },
    scheduleEntry(t('workspace.scheduleChosen', { count }), { target: { kind: 'drafts', drafts: chosen.map(mediaDraft) }, name }),
    SEPARATOR,
    {
      id: 'delete',
      label: t('workspace.deleteChosenFromLibrary', { count }),
      danger: true,
      ...given(canDelete),
      // Reads the ids from the selection as it was when the menu was built.
      onSelect: () => open({ kind: 'deleteMedia', ids: chosen.map(({ id }) => id) }),
    },
    { id: 'clear', label: t('workspace.clearSelection'), keys: LOCAL_KEYS.listChooseNone.keys[0], onSelect: clearChosen },
  ];
}

/**
 * Turns a right into the two properties of a menu entry; `{ ok: false, why: 'x' }` becomes `{
 * disabled: true, why: 'x' }`.
 */
const given = ({ ok, why }: Right) => ({ disabled: !ok, why });

/**
 * Exactly one file is added under its file name. Two or more go together as drafts without names,
 * and an empty list takes that path as well.
 */
export function addMediaToService(files: readonly MediaItem[]): Promise<void> {
  const [first, second] = files;
  return first && !second ? addToService(mediaDraft(first), first.fileName) : addAllToService(files.map(mediaDraft));
}
