import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { Translator } from '../../../i18n/translator.ts';
import type { IconName } from '../../kit/look/Icon.tsx';
import { act, notify, open } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { toggleScripturePanel } from '../../panes/scripture/scripturePanel.ts';
import { resetWorkspaceLayout } from '../resetWorkspaceLayout.ts';
import type { PaletteEntry } from './PaletteEntry.ts';

interface Command {
  icon: IconName;
  /** Of its texts. */
  name: 'backups' | 'language' | 'scriptures' | 'resetLayout' | 'theme' | 'backUpNow';
  /** The shortcut for the same, where its detail tells it. */
  key?: string;
  run(): unknown;
}

const COMMANDS: readonly Command[] = [
  { icon: 'clock', name: 'backups', key: 'Ctrl+Shift+U', run: () => open({ kind: 'backups' }) },
  { icon: 'gear', name: 'language', run: () => open({ kind: 'settings', tab: 'language' }) },
  { icon: 'scripture', name: 'scriptures', key: 'Ctrl+Shift+J', run: toggleScripturePanel },
  { icon: 'layout', name: 'resetLayout', run: resetWorkspaceLayout },
  { icon: 'gear', name: 'theme', run: () => open({ kind: 'settings', tab: 'appearance' }) },
  { icon: 'clock', name: 'backUpNow', run: backUpNow },
];

const SHORTEST_QUERY = 3;
const ENGLISH = appTranslator('en');

/** Commands are found by their words in the operator's language and, whatever that is, in English. */
export function commands(t: Translator, query: string): PaletteEntry[] {
  const typed = query.trim().toLowerCase();
  if (typed.length < SHORTEST_QUERY) return [];
  const isMeant = ({ name }: Command) =>
    [ENGLISH, t].some(
      (language) =>
        wordList(language(`palette.${name}Words`)).some((word) => word.startsWith(typed) || typed.startsWith(word)) ||
        language(`palette.${name}`).toLowerCase().includes(typed),
    );
  return COMMANDS.filter(isMeant).map(({ icon, name, key = '', run }) => ({
    group: t('palette.groupCommands'),
    icon,
    title: t(`palette.${name}`),
    detail: name === 'backups' || name === 'scriptures' ? t(`palette.${name}Detail`, { key }) : t(`palette.${name}Detail`),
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
