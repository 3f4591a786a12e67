/*
 * Finds the commands that fit a query and makes palette rows of them. The candidates are gathered
 * once when the module loads; each call filters them by words and names, then translates the
 * survivors.
 */
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { Translator } from '../../../i18n/translator.ts';
import { COMMAND_IDS, COMMANDS } from '../../../shared/app/commands.ts';
import { lacksDialog, runCommand } from '../runCommand.ts';
import type { PaletteEntry } from './PaletteEntry.ts';

/**
 * Only commands whose record has a `palette` part are listed, in the order of `COMMAND_IDS`. The
 * first of several keys is the one named in the detail text.
 */
const IN_PALETTE = COMMAND_IDS.flatMap((command) => {
  const record = COMMANDS[command];
  return 'palette' in record ? [{ command, key: 'keys' in record ? record.keys[0] : '', ...record.palette }] : [];
});

const SHORTEST_QUERY = 3;
const ENGLISH = appTranslator('en');

/** Commands are found by their words in the operator's language and, whatever that is, in English. */
export function commands(t: Translator, query: string): PaletteEntry[] {
  const typed = query.trim().toLowerCase();
  if (typed.length < SHORTEST_QUERY) return [];
  // Words match in both directions: 'back' begins 'backup', and 'backup' begins 'backup tonight',
  // so typing on does not lose the command. A name matches anywhere within it.
  const isMeant = ({ name, words }: (typeof IN_PALETTE)[number]) =>
    [ENGLISH, t].some(
      (language) =>
        wordList(language(words)).some((word) => word.startsWith(typed) || typed.startsWith(word)) ||
        language(name).toLowerCase().includes(typed),
    );
  return IN_PALETTE.filter(isMeant).map(({ command, icon, name, detail, key }) => ({
    group: t('palette.groupCommands'),
    icon,
    title: t(name),
    detail: t(detail, { key }),
    does: { run: () => runCommand(command) },
    library: null,
    ...(lacksDialog(command) && { why: t('workspace.notBuilt') }),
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
