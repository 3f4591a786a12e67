import type { Presentation, PresentationSummary } from '../../shared/library/presentations.ts';
import type { SlideDoc } from '../../shared/library/slideDocs.ts';

export interface ImportedPresentations {
  items: string[];
  /** What was left out and why, for the operator. */
  warnings: string[];
  ids: string[];
}

export interface PresentationCalls {
  /** By title, at most 500. */
  'presentations.list'(query?: string): PresentationSummary[];
  'presentations.get'(id: string): Presentation;
  /** Answers its id: one without an id is a new presentation. */
  'presentations.save'(presentation: { id?: string; title: string; themeId: string | null; slides: SlideDoc[] }): string;
  'presentations.remove'(id: string): void;
  /** Without paths the operator chooses the files. */
  'presentations.importPptx'(paths?: string[] | null, keepVideo?: boolean): ImportedPresentations;
}
