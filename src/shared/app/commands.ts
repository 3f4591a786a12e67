import type { Key, PlainKey, Values } from '../../i18n/keys.ts';

/** Those of the list of shortcuts. */
export type ShortcutGroup = 'running' | 'finding' | 'opening' | 'lists' | 'slideEditor' | 'stageLayouts' | 'dialogs';

export interface ListedKeys {
  /** As they are written on the keyboard, in every language. Hints show the first. */
  keys: readonly string[];
  group: ShortcutGroup;
  /** What the list says of them; keys of which it says the same share a row. */
  does: PlainKey;
  /** What the list shows for keys that are too many for it. */
  shown?: string;
}

/** The texts that name a key. */
type KeyHint = { [K in Key]: [values: { key: string }] extends Values<K> ? K : never }[Key];

interface CommandRecord extends Partial<ListedKeys> {
  /** While its key is held it goes on; all others would flicker. */
  repeats?: true;
  /** The words by which it is found stand between commas. The detail may name the first key. */
  palette?: { icon: string; name: PlainKey; detail: PlainKey | KeyHint; words: PlainKey };
  /** Its name in the application's menu. */
  menu?: PlainKey;
}

/** What the operator can ask for anywhere in the studio. The palette and each group of the list of shortcuts keep this order. */
export const COMMANDS = {
  outputs: { keys: ['Ctrl+Shift+O'], group: 'opening', does: 'shortcutList.outputs' },
  stageLayouts: { keys: ['Ctrl+Shift+L'], group: 'opening', does: 'shortcutList.openStageLayouts' },
  remote: { keys: ['Ctrl+Shift+R'], group: 'opening', does: 'shortcutList.remote' },
  midi: { keys: ['Ctrl+Shift+M'], group: 'opening', does: 'shortcutList.midi' },
  ai: { keys: ['Ctrl+Shift+I'], group: 'opening', does: 'shortcutList.ai' },
  notes: { keys: ['Ctrl+Shift+N'], group: 'opening', does: 'shortcutList.notes' },
  broadcast: { keys: ['Ctrl+Shift+G'], group: 'opening', does: 'shortcutList.goLive' },
  services: { keys: ['Ctrl+Shift+E'], group: 'opening', does: 'shortcutList.services' },
  team: { keys: ['Ctrl+Shift+T'], group: 'opening', does: 'shortcutList.team' },
  store: { keys: ['Ctrl+Shift+S'], group: 'opening', does: 'shortcutList.store' },
  notifications: { keys: ['Ctrl+Shift+B'], group: 'opening', does: 'shortcutList.notifications' },
  backups: {
    keys: ['Ctrl+Shift+U'],
    group: 'opening',
    does: 'shortcutList.backups',
    palette: { icon: 'clock', name: 'palette.backups', detail: 'palette.backupsDetail', words: 'palette.backupsWords' },
    menu: 'menu.backups',
  },
  language: {
    palette: { icon: 'gear', name: 'palette.language', detail: 'palette.languageDetail', words: 'palette.languageWords' },
  },

  goLive: { keys: ['Space'], group: 'running', does: 'shortcutList.sendLive' },
  next: { keys: ['→', '↓', 'Page Down'], group: 'running', does: 'shortcutList.nextSlide', repeats: true },
  previous: { keys: ['←', '↑', 'Page Up'], group: 'running', does: 'shortcutList.previousSlide', repeats: true },
  logo: { keys: ['F1'], group: 'running', does: 'shortcutList.logo' },
  black: { keys: ['F2', 'B', '.'], group: 'running', does: 'shortcutList.black' },
  clear: { keys: ['F3'], group: 'running', does: 'shortcutList.clear' },
  lowerThird: { keys: ['F4'], group: 'running', does: 'shortcutList.lowerThird' },
  scriptures: {
    keys: ['Ctrl+Shift+J'],
    group: 'running',
    does: 'shortcutList.scripturePanel',
    palette: { icon: 'scripture', name: 'palette.scriptures', detail: 'palette.scripturesDetail', words: 'palette.scripturesWords' },
    menu: 'menu.scriptures',
  },
  /** That of the digit. */
  channel: { keys: ['Ctrl+Shift+1', 'Ctrl+Shift+2', 'Ctrl+Shift+3'], group: 'running', does: 'shortcutList.channelShow' },
  suggestionLive: { keys: ['Enter'], group: 'running', does: 'shortcutList.suggestionLive' },
  suggestionPreview: { keys: ['Shift+Enter'], group: 'running', does: 'shortcutList.suggestionPreview' },
  suggestionDismiss: { keys: ['Delete'], group: 'running', does: 'shortcutList.suggestionDismiss' },
  rehearsal: { keys: ['Ctrl+Shift+H'], group: 'running', does: 'shortcutList.rehearsal' },
  monitorVideo: { keys: ['Ctrl+Shift+P'], group: 'running', does: 'shortcutList.monitorVideo' },
  liveVideo: { keys: ['Ctrl+Shift+K'], group: 'running', does: 'shortcutList.videoPlayPause' },
  /** That of the digit, as the title bar shows them. */
  output: {
    keys: ['Ctrl+Alt+1', 'Ctrl+Alt+2', 'Ctrl+Alt+3', 'Ctrl+Alt+4', 'Ctrl+Alt+5', 'Ctrl+Alt+6', 'Ctrl+Alt+7', 'Ctrl+Alt+8', 'Ctrl+Alt+9'],
    group: 'running',
    does: 'shortcutList.outputOnAir',
    shown: 'Ctrl+Alt+1–9',
  },
  countdown: { keys: ['Ctrl+Shift+W'], group: 'running', does: 'shortcutList.countdownPause' },
  countdownLess: { keys: ['Ctrl+Shift+['], group: 'running', does: 'shortcutList.countdownMinute', repeats: true },
  countdownMore: { keys: ['Ctrl+Shift+]'], group: 'running', does: 'shortcutList.countdownMinute', repeats: true },
  listening: { keys: ['Ctrl+Shift+A'], group: 'running', does: 'shortcutList.listening' },
  reloadOutputs: { keys: ['Ctrl+Shift+F5'], group: 'running', does: 'shortcutList.reloadOutputs' },

  palette: { keys: ['Ctrl+K'], group: 'finding', does: 'shortcutList.search' },
  nextPane: { keys: ['F6'], group: 'finding', does: 'shortcutList.nextPane', repeats: true },
  previousPane: { keys: ['Shift+F6'], group: 'finding', does: 'shortcutList.previousPane', repeats: true },
  shortcuts: { keys: ['?'], group: 'finding', does: 'shortcutList.thisList' },
  undo: { keys: ['Ctrl+Z'], group: 'finding', does: 'shortcutList.undo', repeats: true, menu: 'menu.undo' },
  redo: { keys: ['Ctrl+Y', 'Ctrl+Shift+Z'], group: 'finding', does: 'shortcutList.redo', repeats: true, menu: 'menu.redo' },

  resetLayout: {
    palette: { icon: 'layout', name: 'palette.resetLayout', detail: 'palette.resetLayoutDetail', words: 'palette.resetLayoutWords' },
    menu: 'menu.resetLayout',
  },
  theme: { palette: { icon: 'gear', name: 'palette.theme', detail: 'palette.themeDetail', words: 'palette.themeWords' } },
  backUpNow: { palette: { icon: 'clock', name: 'palette.backUpNow', detail: 'palette.backUpNowDetail', words: 'palette.backUpNowWords' } },
} as const satisfies Readonly<Record<string, CommandRecord>>;

export type Command = keyof typeof COMMANDS;

export const COMMAND_IDS: readonly Command[] = Object.keys(COMMANDS).filter((id): id is Command => id in COMMANDS);
