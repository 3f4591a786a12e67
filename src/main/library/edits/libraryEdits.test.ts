/*
 * Checks the assembled library edits against a small ready-made library that is built afresh for
 * each test. Edits go through `it.library`, and the outcome is read back from the repositories,
 * from `it.steps.done`, which counts the steps performed, and from the history. Some tests write
 * to the repositories directly between an edit and its undo. That stands for changes from
 * elsewhere which the history knows nothing about.
 */
import { beforeEach, expect, test } from 'vitest';
import { type EditableLibrary, editableLibrary, item, mediaRow, presentation, song } from '../../../../test/editableLibrary.ts';
import { later } from '../../../i18n/said.ts';
import { DEFAULT_MEDIA_SETTINGS } from '../../../shared/library/media.ts';

let it: EditableLibrary;
beforeEach(() => {
  it = editableLibrary();
});

/**
 * Edits of several items take their label from the caller. The tests do not look at this one, so
 * they share it.
 */
const given = later('history.placePicture', { name: 'Sea' });
/**
 * Ids in the order of the service, so that a whole arrangement compares as one string such as
 * BACDE.
 */
const order = (serviceId = 'Sunday') => it.services.items(serviceId).map(({ id }) => id);

test('what changes nothing is no step', () => {
  const { library } = it;
  library.addSongs([]);
  library.removeSong('gone');
  library.removeTheme('gone');
  // Dark is the default already, so this sets what is set.
  library.setDefaultTheme('Dark');
  library.setDefaultTheme('gone');
  library.addMedia([]);
  // A copy and not the same object: settings are compared by value.
  library.updateMedia('a', { ...DEFAULT_MEDIA_SETTINGS });
  library.renameMedia('a', 'a.png');
  library.removeMediaMany(['gone']);
  library.removePresentation('gone');
  library.removeTemplate('gone');
  library.removeStageLayout('gone');
  library.renameService('Sunday', 'Sunday');
  library.updateService('Sunday', { title: 'Sunday', attachments: [] });
  library.removeService('gone', null);
  for (const unchanged of it.services.items('Sunday')) library.updateItem('Sunday', unchanged, '');
  library.setMusicKey('B', 'G', '');
  // B stands at index 1 already.
  library.moveItem('Sunday', 'B', 1, '');
  // X exists, but in the Easter service. An item of another service counts as missing here.
  library.moveItem('Sunday', 'X', 1, '');
  // Index 2 is the gap between B and C in the list as it stands, so both stay. Counted after
  // taking them out it would give A D B C E.
  library.moveItems('Sunday', ['B', 'C'], 2);
  library.removeItem('Sunday', 'X', '');
  library.removeItems('Sunday', [], given);
  expect(library.duplicateItems('Sunday', ['X'], null, given)).toEqual([]);
  expect(it.steps.done).toBe(0);
});

test('what cannot be done says why, and is no step', () => {
  const { library } = it;
  const start = it.contents();
  expect(() => library.removeTheme('Dark')).toThrow('The default theme cannot be deleted. Make another theme the default first.');
  // Renaming or removing a missing service is passed over in silence, but a patch or a new item
  // for one is refused.
  expect(() => library.updateService('gone', {})).toThrow('That service no longer exists');
  expect(() => library.addItem('gone', item('F'), null, '')).toThrow('That service no longer exists');
  expect(() => library.updateItem('Sunday', item('X'), '')).toThrow('That item is no longer in the service');
  expect(() => library.setMusicKey('gone', null, '')).toThrow('That item is no longer in the service');
  // The second file cannot be stored; then neither is the first, nor the presentation.
  const talk = { ...presentation('Talk'), id: 'Talk', source: 'pptx' as const };
  // Row d is new and a is stored already, so the insert fails halfway through the step and d has
  // to go again.
  expect(() => library.addPresentation(talk, [mediaRow('d'), mediaRow('a')])).toThrow('UNIQUE');
  expect(it.contents()).toEqual(start);
  expect([it.steps.done, it.history.undoLabel]).toEqual([0, null]);
});

test('items go where they are put', () => {
  const { library } = it;
  // Goes in before Y, the item at index 1, and keeps the given order: X F G Y.
  const added = library.addItems('Easter', [item('F'), item('G')], given, 1);
  // An index beyond the end means the end, and one below 0 means the start.
  const last = library.addItem('Easter', item('H'), 99, '');
  const first = library.addItem('Easter', item('I'), -1, '');
  expect(order('Easter')).toEqual([first, 'X', ...added, 'Y', last]);

  // For a single item the index counts in the list without it: B C D E with A at 1 gives B A C D
  // E.
  library.moveItem('Sunday', 'A', 1, '');
  expect(order().join('')).toBe('BACDE');
  library.moveItem('Sunday', 'A', 99, '');
  expect(order().join('')).toBe('BCDEA');
  library.moveItems('Sunday', ['C', 'E'], 0);
  expect(order().join('')).toBe('CEBDA');

  // Without an index the copies follow the last of the originals, in the order of the service and
  // not of the ids passed: E stands before D, so its copy comes first.
  const [e, d] = library.duplicateItems('Sunday', ['D', 'E'], null, given);
  expect(order()).toEqual(['C', 'E', 'B', 'D', e, d, 'A']);
  const [copy = ''] = library.duplicateItems('Sunday', ['C'], 0, given);
  expect(order()[0]).toBe(copy);
  expect(it.services.plan(copy)).toMatchObject({ masterItemId: null, overridden: false });
});

// The steps turn A B C D E into B C D E A and then B D E A. The direct writes change B, put N
// behind D and take out E, which leaves B D N A.
test('undo leaves alone what another computer did to the service meanwhile', () => {
  it.library.moveItem('Sunday', 'A', 4, '');
  it.library.removeItem('Sunday', 'C', '');
  const [b, d] = it.services.keyedItems('Sunday');
  it.services.putItem('Sunday', item('B', { type: 'web', url: 'example.org' }), b?.key ?? '');
  // A key that extends the key of D sorts right after it, and so before the next item.
  it.services.putItem('Sunday', item('N'), `${d?.key}i`);
  it.services.removeItem('E');
  expect(order().join('')).toBe('BDNA');

  it.history.undo();
  expect(order().join('')).toBe('BCDNA');
  it.history.undo();
  expect(order().join('')).toBe('ABCDN');
  // Undoing the move restores the place of A only. B keeps the content it was given meanwhile.
  expect(it.services.items('Sunday')[1]?.type).toBe('web');
  it.history.redo();
  // A lands right behind D, not at the end where index 4 would put it among the items there are
  // now.
  expect(order().join('')).toBe('BCDAN');
});

test('a deleted theme comes back to the songs that are still there', () => {
  it.presentations.put({ ...presentation('Sermon', { themeId: 'Bright' }), id: 'Sermon', source: 'editor' });
  it.library.removeTheme('Bright');
  it.songs.remove('Holy');
  // Written after the theme went, so undo must set the theme on this newer record and not bring
  // back the song as it was.
  it.songs.put({ ...song('Amazing grace'), id: 'Grace' });
  it.history.undo();
  expect(it.songs.list().map(({ id }) => id)).toEqual(['Grace']);
  expect(it.songs.get('Grace')).toMatchObject({ title: 'Amazing grace', themeId: 'Bright' });
  expect(it.presentations.get('Sermon')?.themeId).toBeNull();
});

test('what the studio measured of a file comes back with its import', () => {
  it.library.addMedia([mediaRow('d')]);
  // Arrives after the import was performed, so the rows given to `addMedia` lack it. Undo reads
  // the stored rows before it removes them, and redo inserts those.
  it.media.saveProbe('d', { width: 640, height: 480, durationMs: null, thumbnail: null });
  it.history.undo();
  it.history.redo();
  expect(it.media.get('d')).toMatchObject({ width: 640, height: 480 });
});

test('the service that was open is open again when a new one is undone', () => {
  const open = () => it.settings.get('show.serviceId');
  // The second argument is the service that undo opens again. It is what the caller says, not what
  // the settings hold.
  const id = it.library.createService('Advent', 'Easter');
  expect(open()).toBe(id);
  it.history.undo();
  expect(open()).toBe('Easter');
  it.history.redo();
  expect(open()).toBe(id);
  it.library.removeService(id, 'Sunday');
  expect(open()).toBe('Sunday');
  it.history.undo();
  expect(open()).toBe(id);
});
