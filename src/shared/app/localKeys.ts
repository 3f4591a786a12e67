import type { ListedKeys } from './commands.ts';

/** The keys that lists, editors and dialogs answer to themselves, in the order of the list of shortcuts. */
export const LOCAL_KEYS = {
  listMove: { keys: ['↑', '↓'], group: 'lists', does: 'shortcutList.listMove' },
  listEnds: { keys: ['Home', 'End'], group: 'lists', does: 'shortcutList.listEnds' },
  listPreview: { keys: ['Enter'], group: 'lists', does: 'shortcutList.listPreview' },
  listAdd: { keys: ['Ctrl+Enter'], group: 'lists', does: 'shortcutList.listAdd' },
  listReorder: { keys: ['Alt+↑', 'Alt+↓'], group: 'lists', does: 'shortcutList.listReorder' },
  sectionFold: { keys: ['←', '→'], group: 'lists', does: 'shortcutList.sectionFold' },
  videoSeek: { keys: ['←', '→', 'Home', 'End'], group: 'lists', does: 'shortcutList.videoSeek' },
  chipMove: { keys: ['Alt+←', 'Alt+→'], group: 'lists', does: 'shortcutList.chipMove' },
  listRemove: { keys: ['Delete'], group: 'lists', does: 'shortcutList.listRemove' },
  listChoose: { keys: ['Ctrl+Space', 'Ctrl+click'], group: 'lists', does: 'shortcutList.listChoose' },
  listChooseRun: { keys: ['Shift+Space', 'Shift+click'], group: 'lists', does: 'shortcutList.listChooseRun' },
  listChooseAll: { keys: ['Ctrl+A'], group: 'lists', does: 'shortcutList.listChooseAll' },
  listChooseNone: { keys: ['Esc'], group: 'lists', does: 'shortcutList.listChooseNone' },
  listMenu: { keys: ['Shift+F10', 'Menu'], group: 'lists', does: 'shortcutList.listMenu' },
  verses: { keys: ['Shift+↑', 'Shift+↓'], group: 'lists', does: 'shortcutList.verses' },
  paneResize: { keys: ['←', '→'], group: 'lists', does: 'shortcutList.paneResize' },

  elementNext: { keys: ['Tab', 'Shift+Tab'], group: 'slideEditor', does: 'shortcutList.elementNext' },
  elementMove: { keys: ['←', '→', '↑', '↓'], group: 'slideEditor', does: 'shortcutList.elementMove' },
  elementMoveFar: { keys: ['Ctrl+↑↓←→'], group: 'slideEditor', does: 'shortcutList.elementMoveFar' },
  elementResize: { keys: ['Shift+↑↓←→'], group: 'slideEditor', does: 'shortcutList.elementResize' },
  elementType: { keys: ['Enter', 'F2'], group: 'slideEditor', does: 'shortcutList.elementType' },
  elementLetGo: { keys: ['Esc'], group: 'slideEditor', does: 'shortcutList.elementLetGo' },
  elementRemove: { keys: ['Delete'], group: 'slideEditor', does: 'shortcutList.elementRemove' },
  elementDuplicate: { keys: ['Ctrl+D'], group: 'slideEditor', does: 'shortcutList.elementDuplicate' },
  save: { keys: ['Ctrl+S'], group: 'slideEditor', does: 'shortcutList.save' },
  editorUndo: { keys: ['Ctrl+Z', 'Ctrl+Y'], group: 'slideEditor', does: 'shortcutList.editorUndo' },

  widgetNext: { keys: ['Tab', 'Shift+Tab'], group: 'stageLayouts', does: 'shortcutList.widgetNext' },
  widgetMove: { keys: ['←', '→', '↑', '↓'], group: 'stageLayouts', does: 'shortcutList.widgetMove' },
  widgetMoveFar: { keys: ['Ctrl+↑↓←→'], group: 'stageLayouts', does: 'shortcutList.widgetMoveFar' },
  widgetResize: { keys: ['Shift+↑↓←→'], group: 'stageLayouts', does: 'shortcutList.widgetResize' },
  widgetRemove: { keys: ['Delete'], group: 'stageLayouts', does: 'shortcutList.widgetRemove' },
  widgetLetGo: { keys: ['Esc'], group: 'stageLayouts', does: 'shortcutList.widgetLetGo' },
  saveLayout: { keys: ['Ctrl+S'], group: 'stageLayouts', does: 'shortcutList.saveLayout' },

  dialogTab: { keys: ['Tab', 'Shift+Tab'], group: 'dialogs', does: 'shortcutList.dialogTab' },
  dialogClose: { keys: ['Esc'], group: 'dialogs', does: 'shortcutList.dialogClose' },
} as const satisfies Readonly<Record<string, ListedKeys>>;
