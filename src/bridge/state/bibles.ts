import type { BibleTask, Translation } from '../../shared/scripture/bibles.ts';

export interface BiblesState {
  /** All that can be shown: built-in, then installed, then licensed. */
  bibles: Translation[];
  /** Downloads under way, and those that failed. */
  bibleTasks: BibleTask[];
  /** Where licensed translations come from: with the church's own key, or through the platform that it is signed in to. */
  apiBible: { configured: boolean; hosted: boolean };
}
