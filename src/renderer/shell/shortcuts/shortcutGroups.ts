/*
 * Gathers the keys of commands and those of single places into titled groups of rows for the list
 * of shortcuts.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import { COMMANDS, type ListedKeys, type ShortcutGroup } from '../../../shared/app/commands.ts';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';

/**
 * The order here is the order in which the groups appear.
 */
const GROUPS: readonly ShortcutGroup[] = ['running', 'finding', 'opening', 'lists', 'slideEditor', 'stageLayouts', 'dialogs'];
const LISTED: readonly ListedKeys[] = [...Object.values(COMMANDS).filter((record) => 'keys' in record), ...Object.values(LOCAL_KEYS)];

/** The list that the operator can open. */
export const SHORTCUT_GROUPS = GROUPS.map((group) => ({ title: `shortcutList.${group}` as const, rows: rowsOf(group) }));

function rowsOf(group: ShortcutGroup) {
  const rows = new Map<PlainKey, readonly string[]>();
  for (const { does, keys, shown } of LISTED.filter((listed) => listed.group === group)) {
    // Entries with the same `does` join one row, which keeps its first place: `Ctrl+Shift+[` and
    // `Ctrl+Shift+]` share one. A `shown` label replaces all keys of its entry.
    rows.set(does, [...(rows.get(does) ?? []), ...(shown ? [shown] : keys)]);
  }
  return [...rows].map(([does, keys]) => ({ does, keys }));
}
