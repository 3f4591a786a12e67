/*
 * Runs each kind of edit once against a small library and takes it back and forth through the
 * history. A table pairs the expected label with the edit, and one test body checks every row:
 * contents before and after, the undo, the redo and the number of steps. The language is switched
 * between undo and redo, which shows that labels are worded when they are read. The last test does
 * the same for several steps in French.
 */
import { beforeEach, expect, onTestFinished, test } from 'vitest';
import { type EditableLibrary, editableLibrary, item, mediaRow, presentation, song } from '../../../../test/editableLibrary.ts';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { initMainI18n, later } from '../../../i18n/said.ts';
import type { Translator } from '../../../i18n/translator.ts';
import { DEFAULT_MEDIA_SETTINGS } from '../../../shared/library/media.ts';
import { DEFAULT_STAGE_LAYOUT } from '../../../shared/library/stageLayouts.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';

let it: EditableLibrary;
// A new library for each row, so that the history starts empty and the count of steps at zero.
beforeEach(() => {
  it = editableLibrary();
});

/**
 * Switches the language for the rest of the running test. English comes back when the test ends,
 * even if it fails; otherwise the next row would compare its plain label with a bracketed one.
 */
function speak(t: Translator): void {
  initMainI18n(() => t);
  onTestFinished(() => initMainI18n(() => appTranslator('en')));
}

/**
 * Without an id it is saved as a new message; a row below adds the id of a stored one to edit that
 * instead.
 */
const message = { name: 'Car', template: 'Please move {plate}', style: 'ticker', targets: 'audience' } as const;
/**
 * Switched off, as it is for `Hall`. A row that changes only the name thus reads as settings, and
 * one that turns `enabled` on reads as sending.
 */
const ndi = { enabled: false, name: null, alpha: true };
/**
 * A label that the caller brings along, used in place of the one the edit would choose. It is a
 * function made when the file loads, so it has to look up the language at each call.
 */
const given = later('history.placePicture', { name: 'Sea' });

// Each row is the English label and the edit that should produce it. Some rows hold edge cases: an
// id that is not stored makes a saved song a new one, and `b`, `b` and `gone` count as one file.
// Moving `D`, `B` and `gone` counts two items, as unknown ids are left out. Display 7 is not
// connected, so `Hall` reads as unassigned, and a rename that also sets a display still reads as a
// rename. Renaming a service shows its old name.
test.each<[label: string, edit: (library: EditableLibrary) => unknown]>([
  ['add Joy', ({ library }) => library.saveSong(song('Joy', { id: 'gone' }))],
  ['edit Joy', ({ library }) => library.saveSong(song('Joy', { id: 'Grace' }))],
  ['import Joy', ({ library }) => library.addSongs([song('Joy')])],
  ['import 2 songs', ({ library }) => library.addSongs([song('Joy'), song('Hope')])],
  ['delete Grace', ({ library }) => library.removeSong('Grace')],
  ['add theme Sea', ({ library }) => library.saveTheme({ name: 'Sea', def: DEFAULT_THEME_DEF })],
  ['edit theme Sea', ({ library }) => library.saveTheme({ id: 'Dark', name: 'Sea', def: DEFAULT_THEME_DEF })],
  ['delete theme Bright', ({ library }) => library.removeTheme('Bright')],
  ['make Bright the default theme', ({ library }) => library.setDefaultTheme('Bright')],
  ['import d.png', ({ library }) => library.addMedia([mediaRow('d')])],
  ['import 2 files', ({ library }) => library.addMedia([mediaRow('d'), mediaRow('e')])],
  ['change a.png playback', ({ library }) => library.updateMedia('a', { ...DEFAULT_MEDIA_SETTINGS, volume: 0.5 })],
  ['rename a.png', ({ library }) => library.renameMedia('a', 'sea.png')],
  ['remove a.png', ({ library }) => library.removeMedia('a')],
  ['remove b.png', ({ library }) => library.removeMediaMany(['b', 'b', 'gone'])],
  ['delete 2 files', ({ library }) => library.removeMediaMany(['a', 'b'])],
  ['add Talk', ({ library }) => library.savePresentation(presentation('Talk'))],
  ['edit Talk', ({ library }) => library.savePresentation(presentation('Talk', { id: 'Sermon' }))],
  ['import Talk', ({ library }) => library.addPresentation({ ...presentation('Talk'), id: 'Talk', source: 'pptx' }, [mediaRow('d')])],
  ['delete Sermon', ({ library }) => library.removePresentation('Sermon')],
  ['add message Car', ({ library }) => library.saveTemplate(message)],
  ['edit message Car', ({ library }) => library.saveTemplate({ ...message, id: 'Nursery' })],
  ['delete message Nursery', ({ library }) => library.removeTemplate('Nursery')],
  ['add stage layout Drums', ({ library }) => library.saveStageLayout({ name: 'Drums', def: DEFAULT_STAGE_LAYOUT })],
  ['edit stage layout Drums', ({ library }) => library.saveStageLayout({ id: 'Band', name: 'Drums', def: DEFAULT_STAGE_LAYOUT })],
  ['delete stage layout Band', ({ library }) => library.removeStageLayout('Band')],
  ['new service Advent', ({ library }) => library.createService('Advent', 'Sunday')],
  ['rename Sunday', ({ library }) => library.renameService('Sunday', 'Advent')],
  ['rename Sunday', ({ library }) => library.updateService('Sunday', { title: 'Advent', notes: 'Bring candles' })],
  ['change Sunday', ({ library }) => library.updateService('Sunday', { notes: 'Bring candles' })],
  ['delete Sunday', ({ library }) => library.removeService('Sunday', null)],
  ['add Welcome', ({ library }) => library.addItem('Sunday', item('F'), 1, 'Welcome')],
  ['place the picture Sea', ({ library }) => library.addItems('Sunday', [item('F'), item('G')], given, null)],
  ['place the picture Sea', ({ library }) => library.duplicateItems('Sunday', ['C', 'A'], null, given)],
  ['move Welcome', ({ library }) => library.moveItem('Sunday', 'A', 3, 'Welcome')],
  ['move 2 items', ({ library }) => library.moveItems('Sunday', ['D', 'B', 'gone'], 0)],
  ['change Welcome', ({ library }) => library.updateItem('Sunday', item('A', { type: 'web', url: 'example.org' }), 'Welcome')],
  ['place the picture Sea', ({ library }) => library.updateItem('Sunday', item('A', { type: 'header', title: 'Hello' }), 'Welcome', given)],
  ['change the key of Grace', ({ library }) => library.setMusicKey('B', null, 'Grace')],
  ['remove Welcome', ({ library }) => library.removeItem('Sunday', 'A', 'Welcome')],
  ['place the picture Sea', ({ library }) => library.removeItems('Sunday', ['A', 'E'], given)],
  ['add Output 3', ({ library }) => library.createOutput()],
  ['remove Stage', ({ library }) => library.removeOutput('Stage')],
  ['rename Hall', ({ library }) => library.updateOutput('Hall', { name: 'Foyer', displayId: 2 })],
  ['send Hall to Projector', ({ library }) => library.updateOutput('Hall', { displayId: 2, mode: 'fullscreen' })],
  ['unassign Hall', ({ library }) => library.updateOutput('Hall', { displayId: 7 })],
  ['Hall fullscreen', ({ library }) => library.updateOutput('Hall', { mode: 'fullscreen' })],
  ['Hall without a screen', ({ library }) => library.updateOutput('Hall', { mode: 'headless' })],
  ['turn off Hall', ({ library }) => library.updateOutput('Hall', { enabled: false })],
  ['Hall as stage', ({ library }) => library.updateOutput('Hall', { kind: 'stage' })],
  ['Stage as audience', ({ library }) => library.updateOutput('Stage', { kind: 'audience' })],
  ['choose layers for Hall', ({ library }) => library.updateOutput('Hall', { layerMask: 0 })],
  ['theme for Hall', ({ library }) => library.updateOutput('Hall', { themeId: 'Bright' })],
  ['NDI settings for Hall', ({ library }) => library.updateOutput('Hall', { ndi: { ...ndi, name: 'Band' } })],
  ['send Hall over NDI', ({ library }) => library.updateOutput('Hall', { ndi: { ...ndi, enabled: true } })],
  ['stage layout for Stage', ({ library }) => library.updateOutput('Stage', { stageLayoutId: null })],
  ['change Hall', ({ library }) => library.updateOutput('Hall', { captions: true })],
  ['close Hall', ({ library }) => library.updateOutput('Hall', { enabled: false }, later('history.closeOutput', { name: 'Hall' }))],
  ['light theme', ({ library }) => library.setSetting('appearance.theme', 'light')],
  ['turn on live captions', ({ library }) => library.setSetting('ai.captions', true)],
  ['change the remote port', ({ library }) => library.setSetting('remote.port', 8000)],
])('"%s" can be undone and done again', (label, edit) => {
  const start = it.contents();
  edit(it);
  const end = it.contents();
  // Without this, an edit that changed nothing could pass the comparisons below.
  expect(end).not.toEqual(start);
  expect(it.history.undoLabel).toBe(label);

  expect(it.history.undo()).toBe(true);
  expect(it.contents()).toEqual(start);
  // A language that sets every text between brackets.
  speak(appTranslator('en', true));
  // The same step now reads in the new language without having been made again. It was the only
  // one, so nothing is left to undo.
  expect([it.history.undoLabel, it.history.redoLabel]).toEqual([null, `⟦${label}⟧`]);

  expect(it.history.redo()).toBe(true);
  // The contents must equal those after the first run, so whatever an edit makes up, such as a new
  // id, has to be settled before `apply` and not inside it.
  expect(it.contents()).toEqual(end);
  // Done, undone and done again. An edit of several records, such as the import of two files, must
  // still be one step.
  expect(it.steps.done).toBe(3);
});

test('the labels of earlier steps follow a change of the language', () => {
  it.library.renameService('Sunday', 'Advent');
  it.library.moveItems('Sunday', ['A', 'B'], 5);
  it.library.setDefaultTheme('Amber');
  speak(appTranslator('fr'));
  // The label is read before the undo, since undoing moves the step over to the redo side. The
  // newest step comes first, so the labels run against the order of the edits.
  const labels = [1, 2, 3].map(() => {
    const label = it.history.undoLabel;
    it.history.undo();
    return label;
  });
  // Names and counts were fixed when the edits were made, so `Sunday` stays although the service
  // was called `Advent` by then. Only the words around them are French.
  expect(labels).toEqual(['«\u00a0Amber\u00a0» comme thème par défaut', 'déplacement de 2 éléments', 'renommage de «\u00a0Sunday\u00a0»']);
  // The rename was undone last, which makes it the first to be done again.
  expect(it.history.redoLabel).toBe('renommage de «\u00a0Sunday\u00a0»');
});
