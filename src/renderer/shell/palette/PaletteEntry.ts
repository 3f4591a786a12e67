import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import type { IconName } from '../../kit/look/Icon.tsx';

/** A row of the palette. */
export interface PaletteEntry {
  /** Entries of one group stand together under its name. */
  group: string;
  icon: IconName;
  title: string;
  detail: string;
  /** What it does: shows something of the library, or runs. */
  does: { draft: ItemDraft } | { run: () => unknown };
  /** Why it can do nothing yet. */
  why?: string;
  /** Which of its texts come out of the library and are not for translators. */
  library: 'all' | 'title' | null;
}
