import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import type { RovingItem } from '../../kit/lists/useRoving.ts';
import type { MenuEntry } from '../../kit/menus/menu.ts';

export interface ServiceRowProps extends RovingItem {
  view: ItemDescription;
  /** Among all rows of the service, from 0. */
  position: number;
  /** How many are chosen; 0 unless this row is one of several. */
  chosen: number;
  /** When it plays by itself, in ms since 1970. */
  scheduledAt: number | undefined;
  live: boolean;
  inPreview: boolean;
  canChange: boolean;
  menuFor: (view: ItemDescription) => MenuEntry[];
}
