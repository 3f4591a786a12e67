import { IPC } from '../../bridge/channels.ts';
import type { Desktop, MenuEntry } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import { COMMANDS, type Command } from '../../shared/app/commands.ts';
import type { Language } from '../base/Language.ts';
import { showLog } from './app.ts';
import type { Parts } from './parts.ts';
import { checkForUpdates } from './updates.ts';

export interface MenuActions {
  backups(): void;
  undo(): void;
  redo(): void;
  scriptures(): void;
  resetLayout(): void;
  /** Null where the program is not brought up to date. */
  check: (() => void) | null;
  showLog(): void;
}

export interface MenuOptions {
  /** An installed copy, without what only developers need. */
  packaged: boolean;
  version: string;
}

/** For the mouse, and to be looked up. The keys are shown only: the studio serves them, so that text fields keep their own Undo. */
export function menuTemplate(t: Translator, actions: MenuActions, { packaged, version }: MenuOptions): MenuEntry[] {
  const command = (id: Exclude<keyof MenuActions, 'check' | 'showLog'>): MenuEntry => {
    const record = COMMANDS[id];
    return { label: t(record.menu), ...('keys' in record && { keys: record.keys[0] }), run: actions[id] };
  };
  const forDevelopers: MenuEntry[] = [
    'line',
    { label: t('menu.reload'), role: 'reload' },
    { label: t('menu.devTools'), role: 'developerTools' },
  ];
  return [
    {
      label: t('menu.file'),
      entries: [command('backups'), 'line', { label: t('menu.quit'), role: 'quit' }],
    },
    {
      label: t('menu.edit'),
      entries: [
        command('undo'),
        command('redo'),
        'line',
        { label: t('menu.cut'), role: 'cut' },
        { label: t('menu.copy'), role: 'copy' },
        { label: t('menu.paste'), role: 'paste' },
        { label: t('menu.selectAll'), role: 'selectAll' },
      ],
    },
    {
      label: t('menu.view'),
      entries: [
        command('scriptures'),
        command('resetLayout'),
        'line',
        { label: t('menu.resetZoom'), role: 'resetZoom' },
        { label: t('menu.zoomIn'), role: 'zoomIn' },
        { label: t('menu.zoomOut'), role: 'zoomOut' },
        'line',
        { label: t('menu.fullScreen'), role: 'fullScreen' },
        ...(packaged ? [] : forDevelopers),
      ],
    },
    {
      label: t('menu.help'),
      entries: [
        { label: t('menu.checkUpdates'), enabled: actions.check !== null, run: () => actions.check?.() },
        { label: t('menu.showLog'), run: actions.showLog },
        'line',
        { label: t('menu.version', { version }), enabled: false },
      ],
    },
  ];
}

/** Until the answered function is called, the menu speaks the operator's language. */
export function installAppMenu(on: { desktop: Desktop; language: Language }, actions: MenuActions, options: MenuOptions): () => void {
  const set = () => on.desktop.setMenu(menuTemplate(mainT(), actions, options));
  set();
  return on.language.onLanguageChange(set);
}

/** The studio does most of it, as if its key had been pressed: it tells the operator what fails. */
export function menuActions(parts: Parts): MenuActions {
  const { log, studio } = parts;
  const tell = (command: Command) => () => studio?.page.send(IPC.menu, command);
  return {
    backups: tell('backups'),
    undo: tell('undo'),
    redo: tell('redo'),
    scriptures: tell('scriptures'),
    resetLayout: tell('resetLayout'),
    check: checkForUpdates,
    showLog: () => log.inBackground('Showing the log file', showLog(parts)),
  };
}
