import type { TemplateKind } from '../../shared/library/templates.ts';
import type { ScheduleTarget } from '../../shared/show/schedules.ts';

export type SettingsTab = 'outputs' | 'layers' | 'production' | 'ai' | 'remote' | 'midi' | 'library' | 'appearance' | 'language';

/** The one open dialog and what it is about. An id of null begins something new. */
export type DialogRequest =
  | { kind: 'song'; songId: string | null }
  | { kind: 'theme'; themeId: string | null }
  | { kind: 'template'; themeId: string | null; templateKind: TemplateKind }
  | { kind: 'slides'; presentationId: string | null }
  | { kind: 'media' | 'picture'; mediaId: string }
  | { kind: 'rename'; target: 'item' | 'media'; id: string }
  | { kind: 'deleteMedia'; ids: string[] }
  | { kind: 'item'; itemId: string }
  | { kind: 'serviceDetails'; serviceId: string }
  | { kind: 'settings'; tab: SettingsTab }
  | { kind: 'stageLayouts'; layoutId: string | null }
  | { kind: 'services'; sessionId: string | null }
  | { kind: 'imported'; title: string; result: { items: string[]; warnings: string[] } }
  | ({ kind: 'schedule' } & ScheduleRequest)
  | { kind: 'cleanup' | 'backups' | 'bibleLibrary' | 'notes' | 'broadcast' | 'store' | 'team' | 'shortcuts' };

/** An old schedule, or a new one for a target. */
export type ScheduleRequest = { scheduleId: string } | { target: ScheduleTarget; name: string };
