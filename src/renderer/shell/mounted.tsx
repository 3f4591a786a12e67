/*
 * Maps names to components, so that whoever lays out the page needs only a pane's name or a dialog
 * request. A dialog's function takes the fields it needs from the request, derives a React key
 * from them where the dialog edits a record, and returns the element. Leaving goes one of two
 * ways: through the `close` that was handed in, or through `leaveDialog`, which gets the request
 * being left and the one to go to.
 */
import type { ReactNode } from 'react';
import type { PlainKey } from '../../i18n/keys.ts';
import { BackupsDialog } from '../dialogs/backups/BackupsDialog.tsx';
import { BibleLibraryDialog } from '../dialogs/bibles/BibleLibraryDialog.tsx';
import { CleanupDialog } from '../dialogs/CleanupDialog.tsx';
import { DeleteMediaDialog } from '../dialogs/DeleteMediaDialog.tsx';
import { ImportedDialog } from '../dialogs/ImportedDialog.tsx';
import { ItemDialog } from '../dialogs/ItemDialog.tsx';
import { MediaDialog } from '../dialogs/MediaDialog.tsx';
import { NotesDialog } from '../dialogs/NotesDialog.tsx';
import { RenameDialog } from '../dialogs/RenameDialog.tsx';
import { ServiceDialog } from '../dialogs/ServiceDialog.tsx';
import { ScheduleDialog } from '../dialogs/schedule/ScheduleDialog.tsx';
import { SettingsDialog } from '../dialogs/settings/SettingsDialog.tsx';
import { LookEditor } from '../editors/looks/LookEditor.tsx';
import { SlideEditor } from '../editors/slides/SlideEditor.tsx';
import { SongEditor } from '../editors/song/SongEditor.tsx';
import { StageLayoutEditor } from '../editors/stage/StageLayoutEditor.tsx';
import { TemplateDesigner } from '../editors/templates/TemplateDesigner.tsx';
import type { BuiltDialog, DialogRequest } from '../kit/dialogRequest.ts';
import { leaveDialog } from '../kit/studio.ts';
import { ContiguousPane } from '../live/ContiguousPane.tsx';
import { LivePane } from '../live/LivePane.tsx';
import { PreviewPane } from '../live/PreviewPane.tsx';
import { PictureDialog } from '../live/placing/PictureDialog.tsx';
import { ResourcesPane } from '../panes/resources/ResourcesPane.tsx';
import { ServicePane } from '../panes/service/ServicePane.tsx';
import { ShortcutsDialog } from './shortcuts/ShortcutsDialog.tsx';

interface PaneEntry {
  /** Its name when it cannot be drawn. */
  label: PlainKey;
  /** `large` is the Live pane of the layout that is made around it. */
  draw(large: boolean): ReactNode;
}
/**
 * The keys of `PANES`. A name added here does not compile until the table has an entry for it.
 */
export type PaneName = 'service' | 'preview' | 'live' | 'resources' | 'contiguous';

/**
 * Each `draw` builds its element only when called, so the table itself mounts nothing. Only the
 * live entry passes `large` on; the others accept the call and ignore it.
 */
export const PANES: Record<PaneName, PaneEntry> = {
  service: { label: 'servicePane.label', draw: () => <ServicePane /> },
  preview: { label: 'preview.label', draw: () => <PreviewPane /> },
  live: { label: 'live.label', draw: (large) => <LivePane large={large} /> },
  resources: { label: 'resources.label', draw: () => <ResourcesPane /> },
  contiguous: { label: 'workspace.serviceSlides', draw: () => <ContiguousPane /> },
};

/** A dialog begins anew when its key changes: what was typed into it about another record goes. */
export const DIALOGS: { [Kind in BuiltDialog]: (request: DialogRequest<Kind>, close: () => void) => ReactNode } = {
  // A song that has no id yet takes the key 'new', so going from a new song to a stored one, or
  // back, also starts the editor afresh.
  song: ({ songId }, close) => <SongEditor key={songId ?? 'new'} songId={songId} onClose={close} />,
  theme: (request, close) => (
    <LookEditor key={request.themeId ?? 'new'} themeId={request.themeId} onClose={close} onLeave={(next) => leaveDialog(request, next)} />
  ),
  // The kind is part of the key for a new template: without it, two requests for new templates of
  // different kinds would share one key and the second would keep the first one's state.
  template: (request, close) => (
    <TemplateDesigner
      key={request.themeId ?? `new-${request.templateKind}`}
      themeId={request.themeId}
      templateKind={request.templateKind}
      onClose={close}
      onLeave={(next) => leaveDialog(request, next)}
    />
  ),
  slides: ({ presentationId }, close) => <SlideEditor key={presentationId ?? 'new'} presentationId={presentationId} onClose={close} />,
  media: ({ mediaId }, close) => <MediaDialog key={mediaId} mediaId={mediaId} onClose={close} />,
  picture: ({ mediaId }, close) => <PictureDialog key={mediaId} mediaId={mediaId} onClose={close} />,
  rename: (request, close) => <RenameDialog key={request.id} of={request} onClose={close} />,
  // The joined ids are the key, so ['a', 'b'] gives 'a,b'. Another selection, or the same one in
  // another order, starts the dialog again.
  deleteMedia: ({ ids }, close) => <DeleteMediaDialog key={ids.join()} ids={ids} onClose={close} />,
  item: ({ itemId }, close) => <ItemDialog key={itemId} itemId={itemId} onClose={close} />,
  serviceDetails: ({ serviceId }, close) => <ServiceDialog key={serviceId} serviceId={serviceId} onClose={close} />,
  // Has no key, so a request for another tab does not by itself remount the dialog; it arrives as
  // a changed `tab`. It also takes no `close`.
  settings: ({ tab }) => <SettingsDialog tab={tab} />,
  // Closing does not use the `close` that was handed in: it asks for the settings at their outputs
  // tab instead. Without a layout id the key is 'first'.
  stageLayouts: (request) => (
    <StageLayoutEditor
      key={request.layoutId ?? 'first'}
      layoutId={request.layoutId}
      onClose={() => leaveDialog(request, { kind: 'settings', tab: 'outputs' })}
    />
  ),
  // Closes into the library tab of the settings, in the same way as the stage layouts.
  cleanup: (request) => <CleanupDialog onClose={() => leaveDialog(request, { kind: 'settings', tab: 'library' })} />,
  backups: (_, close) => <BackupsDialog onClose={close} />,
  bibleLibrary: (_, close) => <BibleLibraryDialog onClose={close} />,
  notes: (_, close) => <NotesDialog onClose={close} />,
  shortcuts: (_, close) => <ShortcutsDialog onClose={close} />,
  imported: ({ title, result }, close) => <ImportedDialog title={title} result={result} onClose={close} />,
  // Only some schedule requests carry a `scheduleId`, and the `in` test narrows the type before it
  // is read; the rest share the key 'new'.
  schedule: (request, close) => (
    <ScheduleDialog key={'scheduleId' in request ? request.scheduleId : 'new'} request={request} onClose={close} />
  ),
};
