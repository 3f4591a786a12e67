import { readStored } from './storage.ts';

/** In the order of their tabs. Each has a sign and a text of its own name. */
export const VIEWS = ['control', 'stage', 'lyrics', 'chords', 'setlist', 'captions'] as const;
export type ViewId = (typeof VIEWS)[number];

/** The one that was shown last. */
export const storedView = (): ViewId => VIEWS.find((view) => view === readStored('view')) ?? 'control';

/** Captions have a tab while there are any, and as long as somebody is there. */
export const visibleViews = (current: ViewId, captionsOn: boolean): ViewId[] =>
  VIEWS.filter((view) => view !== 'captions' || captionsOn || current === 'captions');
