import type { ServiceDetail } from '../../shared/library/itemDescriptions.ts';
import type { MessageTemplate } from '../../shared/library/messageTemplates.ts';
import type { ServiceSummary } from '../../shared/library/services.ts';
import type { Settings } from '../../shared/library/settings.ts';
import type { StageLayout } from '../../shared/library/stageLayouts.ts';
import type { Theme } from '../../shared/library/themes.ts';

/** What the studio asks for itself; `slides` are those of the open service. */
export type ListName = 'songs' | 'presentations' | 'media' | 'slides';

export interface LibraryState {
  /** Without what is secret. */
  settings: Settings;
  /** What Undo and Redo would act on, in the operator's language; null when there is nothing. */
  history: { undoLabel: string | null; redoLabel: string | null };
  /** Another number than before: this list has changed, and is to be asked for again. */
  revisions: Record<ListName, number>;
  services: ServiceSummary[];
  /** The open one; null when there is no service. */
  service: ServiceDetail | null;
  themes: Theme[];
  /** Of messages. */
  templates: MessageTemplate[];
  stageLayouts: StageLayout[];
}
