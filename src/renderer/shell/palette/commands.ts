import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { IconName } from '../Icon.tsx';
import { act, notify, open } from '../studio.ts';
import { MENU_COMMANDS } from '../useMenuCommands.ts';
import { getT } from '../useT.ts';
import type { PaletteEntry } from './PaletteEntry.ts';

interface Command {
  icon: IconName;
  title: 'backups' | 'language' | 'scriptures' | 'resetLayout' | 'theme' | 'backUpNow';
  /** The shortcut that its detail names. */
  key?: string;
  run(): unknown;
}

const COMMANDS: readonly Command[] = [
  { icon: 'clock', title: 'backups', key: 'Ctrl+Shift+U', run: MENU_COMMANDS.backups },
  { icon: 'gear', title: 'language', run: () => open({ kind: 'settings', tab: 'language' }) },
  { icon: 'scripture', title: 'scriptures', key: 'Ctrl+Shift+J', run: MENU_COMMANDS.scriptures },
  { icon: 'layout', title: 'resetLayout', run: MENU_COMMANDS.resetLayout },
  { icon: 'gear', title: 'theme', run: () => open({ kind: 'settings', tab: 'appearance' }) },
  { icon: 'clock', title: 'backUpNow', run: backUpNow },
];

const SHORTEST_QUERY = 3;
const ENGLISH = appTranslator('en');

/** Commands are found by their words in the operator's language and, whatever that is, in English. */
export function commands(t: Translator, query: string): PaletteEntry[] {
  const typed = query.trim().toLowerCase();
  if (typed.length < SHORTEST_QUERY) return [];
  const isMeant = ({ title }: Command) =>
    [ENGLISH, t].some(
      (language) =>
        wordList(language(`palette.${title}Words`)).some((word) => word.startsWith(typed) || typed.startsWith(word)) ||
        language(`palette.${title}`).toLowerCase().includes(typed),
    );
  return COMMANDS.filter(isMeant).map(({ icon, title, key = '', run }) => ({
    group: t('palette.groupCommands'),
    icon,
    title: t(`palette.${title}`),
    detail: title === 'backups' || title === 'scriptures' ? t(`palette.${title}Detail`, { key }) : t(`palette.${title}Detail`),
    does: { run },
    library: null,
  }));
}

/** In the pseudo-locale a text stands between brackets. */
const wordList = (text: string): string[] =>
  text
    .toLowerCase()
    .replace(/[⟦⟧]/g, '')
    .split(',')
    .map((word) => word.trim())
    .filter(Boolean);

async function backUpNow(): Promise<void> {
  const backup = await act(() => orv.backups.backUp());
  if (backup) notify(getT()('palette.backedUp', backup.counts));
}
