import type { PlainKey } from '../../i18n/keys.ts';
import type { TemplateKind } from '../../shared/library/templates.ts';
import type { ScheduleTarget } from '../../shared/show/schedules.ts';

export type SettingsTab = 'outputs' | 'layers' | 'production' | 'ai' | 'remote' | 'midi' | 'library' | 'appearance' | 'language';

/** What each kind of dialog is about. An id of null begins something new. */
interface DialogParameters {
  song: { songId: string | null };
  theme: { themeId: string | null };
  template: { themeId: string | null; templateKind: TemplateKind };
  slides: { presentationId: string | null };
  media: { mediaId: string };
  picture: { mediaId: string };
  rename: { id: string } & ({ target: 'item' } | { target: 'media'; fileName: string });
  deleteMedia: { ids: string[] };
  item: { itemId: string };
  serviceDetails: { serviceId: string };
  settings: { tab: SettingsTab };
  stageLayouts: { layoutId: string | null };
  cleanup: unknown;
  backups: unknown;
  bibleLibrary: unknown;
  notes: unknown;
  broadcast: unknown;
  services: { sessionId: string | null };
  store: unknown;
  team: unknown;
  shortcuts: unknown;
  imported: { title: PlainKey; result: { items: string[]; warnings: string[] } };
  schedule: ScheduleRequest;
}

/** An old schedule, or a new one for a target. */
export type ScheduleRequest = { scheduleId: string } | { target: ScheduleTarget; name: string };

export type DialogKind = keyof DialogParameters;

/** The dialogs that there are. Whatever would open another one is disabled until its kind stands here. */
export const BUILT = [
  'song',
  'theme',
  'template',
  'slides',
  'media',
  'picture',
  'rename',
  'deleteMedia',
  'item',
  'serviceDetails',
  'settings',
  'stageLayouts',
  'cleanup',
  'backups',
  'bibleLibrary',
  'notes',
  'shortcuts',
  'imported',
  'schedule',
] as const satisfies readonly DialogKind[];

export type BuiltDialog = (typeof BUILT)[number];

export type DialogRequest<Kind extends DialogKind = DialogKind> = { [K in Kind]: { kind: K } & DialogParameters[K] }[Kind];

export const isBuilt = (request: DialogRequest): request is DialogRequest<BuiltDialog> => BUILT.some((kind) => kind === request.kind);
