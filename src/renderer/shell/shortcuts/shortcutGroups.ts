import type { PlainKey } from '../../../i18n/keys.ts';

export interface ShortcutGroup {
  title: PlainKey;
  /** Keys as they are written on the keyboard, in every language. */
  items: readonly { keys: readonly string[]; action: PlainKey }[];
}

/** The list that the operator can open; the lists, editors and dialogs answer to most of these keys themselves. */
export const SHORTCUT_GROUPS: readonly ShortcutGroup[] = [
  {
    title: 'shortcutList.running',
    items: [
      { keys: ['Space'], action: 'shortcutList.sendLive' },
      { keys: ['→', '↓', 'Page Down'], action: 'shortcutList.nextSlide' },
      { keys: ['←', '↑', 'Page Up'], action: 'shortcutList.previousSlide' },
      { keys: ['F1'], action: 'shortcutList.logo' },
      { keys: ['F2', 'B', '.'], action: 'shortcutList.black' },
      { keys: ['F3'], action: 'shortcutList.clear' },
      { keys: ['F4'], action: 'shortcutList.lowerThird' },
      { keys: ['Ctrl+Shift+J'], action: 'shortcutList.scripturePanel' },
      { keys: ['Ctrl+Shift+1', 'Ctrl+Shift+2', 'Ctrl+Shift+3'], action: 'shortcutList.channelShow' },
      { keys: ['Enter'], action: 'shortcutList.suggestionLive' },
      { keys: ['Shift+Enter'], action: 'shortcutList.suggestionPreview' },
      { keys: ['Delete'], action: 'shortcutList.suggestionDismiss' },
      { keys: ['Ctrl+Shift+H'], action: 'shortcutList.rehearsal' },
      { keys: ['Ctrl+Shift+P'], action: 'shortcutList.monitorVideo' },
      { keys: ['Ctrl+Shift+K'], action: 'shortcutList.videoPlayPause' },
      { keys: ['Ctrl+Alt+1–9'], action: 'shortcutList.outputOnAir' },
      { keys: ['Ctrl+Shift+W'], action: 'shortcutList.countdownPause' },
      { keys: ['Ctrl+Shift+[', 'Ctrl+Shift+]'], action: 'shortcutList.countdownMinute' },
      { keys: ['Ctrl+Shift+A'], action: 'shortcutList.listening' },
      { keys: ['Ctrl+Shift+F5'], action: 'shortcutList.reloadOutputs' },
    ],
  },
  {
    title: 'shortcutList.finding',
    items: [
      { keys: ['Ctrl+K'], action: 'shortcutList.search' },
      { keys: ['F6'], action: 'shortcutList.nextPane' },
      { keys: ['Shift+F6'], action: 'shortcutList.previousPane' },
      { keys: ['?'], action: 'shortcutList.thisList' },
      { keys: ['Ctrl+Z'], action: 'shortcutList.undo' },
      { keys: ['Ctrl+Y', 'Ctrl+Shift+Z'], action: 'shortcutList.redo' },
    ],
  },
  {
    title: 'shortcutList.opening',
    items: [
      { keys: ['Ctrl+Shift+O'], action: 'shortcutList.outputs' },
      { keys: ['Ctrl+Shift+L'], action: 'shortcutList.openStageLayouts' },
      { keys: ['Ctrl+Shift+R'], action: 'shortcutList.remote' },
      { keys: ['Ctrl+Shift+M'], action: 'shortcutList.midi' },
      { keys: ['Ctrl+Shift+I'], action: 'shortcutList.ai' },
      { keys: ['Ctrl+Shift+N'], action: 'shortcutList.notes' },
      { keys: ['Ctrl+Shift+G'], action: 'shortcutList.goLive' },
      { keys: ['Ctrl+Shift+E'], action: 'shortcutList.services' },
      { keys: ['Ctrl+Shift+T'], action: 'shortcutList.team' },
      { keys: ['Ctrl+Shift+S'], action: 'shortcutList.store' },
      { keys: ['Ctrl+Shift+B'], action: 'shortcutList.notifications' },
      { keys: ['Ctrl+Shift+U'], action: 'shortcutList.backups' },
    ],
  },
  {
    title: 'shortcutList.lists',
    items: [
      { keys: ['↑', '↓'], action: 'shortcutList.listMove' },
      { keys: ['Home', 'End'], action: 'shortcutList.listEnds' },
      { keys: ['Enter'], action: 'shortcutList.listPreview' },
      { keys: ['Ctrl+Enter'], action: 'shortcutList.listAdd' },
      { keys: ['Alt+↑', 'Alt+↓'], action: 'shortcutList.listReorder' },
      { keys: ['←', '→'], action: 'shortcutList.sectionFold' },
      { keys: ['←', '→', 'Home', 'End'], action: 'shortcutList.videoSeek' },
      { keys: ['Alt+←', 'Alt+→'], action: 'shortcutList.chipMove' },
      { keys: ['Delete'], action: 'shortcutList.listRemove' },
      { keys: ['Ctrl+Space', 'Ctrl+click'], action: 'shortcutList.listChoose' },
      { keys: ['Shift+Space', 'Shift+click'], action: 'shortcutList.listChooseRun' },
      { keys: ['Ctrl+A'], action: 'shortcutList.listChooseAll' },
      { keys: ['Esc'], action: 'shortcutList.listChooseNone' },
      { keys: ['Shift+F10', 'Menu'], action: 'shortcutList.listMenu' },
      { keys: ['Shift+↑', 'Shift+↓'], action: 'shortcutList.verses' },
      { keys: ['←', '→'], action: 'shortcutList.paneResize' },
    ],
  },
  {
    title: 'shortcutList.slideEditor',
    items: [
      { keys: ['Tab', 'Shift+Tab'], action: 'shortcutList.elementNext' },
      { keys: ['←', '→', '↑', '↓'], action: 'shortcutList.elementMove' },
      { keys: ['Ctrl+↑↓←→'], action: 'shortcutList.elementMoveFar' },
      { keys: ['Shift+↑↓←→'], action: 'shortcutList.elementResize' },
      { keys: ['Enter', 'F2'], action: 'shortcutList.elementType' },
      { keys: ['Esc'], action: 'shortcutList.elementLetGo' },
      { keys: ['Delete'], action: 'shortcutList.elementRemove' },
      { keys: ['Ctrl+D'], action: 'shortcutList.elementDuplicate' },
      { keys: ['Ctrl+S'], action: 'shortcutList.save' },
      { keys: ['Ctrl+Z', 'Ctrl+Y'], action: 'shortcutList.editorUndo' },
    ],
  },
  {
    title: 'shortcutList.stageLayouts',
    items: [
      { keys: ['Tab', 'Shift+Tab'], action: 'shortcutList.widgetNext' },
      { keys: ['←', '→', '↑', '↓'], action: 'shortcutList.widgetMove' },
      { keys: ['Ctrl+↑↓←→'], action: 'shortcutList.widgetMoveFar' },
      { keys: ['Shift+↑↓←→'], action: 'shortcutList.widgetResize' },
      { keys: ['Delete'], action: 'shortcutList.widgetRemove' },
      { keys: ['Esc'], action: 'shortcutList.widgetLetGo' },
      { keys: ['Ctrl+S'], action: 'shortcutList.saveLayout' },
    ],
  },
  {
    title: 'shortcutList.dialogs',
    items: [
      { keys: ['Tab', 'Shift+Tab'], action: 'shortcutList.dialogTab' },
      { keys: ['Esc'], action: 'shortcutList.dialogClose' },
    ],
  },
];
