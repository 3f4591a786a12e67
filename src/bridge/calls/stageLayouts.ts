import type { StageLayout } from '../../shared/library/stageLayouts.ts';

export interface StageLayoutCalls {
  /** Answers its id: one without an id is a new layout. */
  'stageLayouts.save'(layout: Omit<StageLayout, 'id'> & { id?: string }): string;
  /** Its outputs show the built-in layout from then on. */
  'stageLayouts.remove'(id: string): void;
}
