/*
 * Checks how outputs are written, read, ordered and removed, and what becomes of their links to
 * themes and stage layouts. The tests go through the real schema, because part of this behaviour
 * lies in SQL.
 */
import { beforeEach, expect, test } from 'vitest';
import { OUTPUT_DEFAULTS, type Output } from '../../../shared/library/outputs.ts';
import { openDatabase } from '../openDatabase.ts';
import { OutputsRepo } from './OutputsRepo.ts';
import { StageLayoutsRepo } from './StageLayoutsRepo.ts';

let { db } = openDatabase(':memory:');
let outputs = new OutputsRepo(db);
// Opening ':memory:' again gives a separate, empty database, so nothing is left over from the test
// before.
beforeEach(() => {
  db = openDatabase(':memory:').db;
  outputs = new OutputsRepo(db);
});

/**
 * A complete output with position 0, so that a test names just the fields it is about.
 */
const output = (changes: Partial<Output> & { id: string }): Output => ({
  ...OUTPUT_DEFAULTS,
  name: 'Hall',
  kind: 'audience',
  displayId: null,
  displayLabel: null,
  mode: 'window',
  enabled: true,
  position: 0,
  ...changes,
});

test('an output comes back as it was stored and changed', () => {
  // The theme has to exist first, or the output would be stored with themeId null and not compare
  // equal.
  db.exec("INSERT INTO themes (id, name) VALUES ('dark', 'Dark')");
  const stage = output({
    id: 'stage',
    kind: 'stage',
    displayId: 2 ** 32,
    displayLabel: 'HDMI',
    mode: 'headless',
    enabled: false,
    position: 5,
    layerMask: 0,
    themeId: 'dark',
    ndi: { enabled: true, name: 'Band', alpha: false },
    stageLayoutId: 'band',
    captions: true,
    background: { source: 'ndi', id: 'cam', name: '' },
    channel: 'ch-1',
  });
  outputs.insert(output({ id: 'hall' }));
  outputs.insert(stage);
  expect(outputs.list()).toEqual([output({ id: 'hall' }), stage]);
  // The highest position is 5, so the next is 6; the gap between 0 and 5 is not filled.
  expect(outputs.nextPosition()).toBe(6);

  outputs.update({ ...stage, id: 'hall' });
  // No row has this id. The update must not create one, which the list below would show.
  outputs.update({ ...stage, id: 'gone' });
  outputs.remove('stage');
  expect(outputs.list()).toEqual([{ ...stage, id: 'hall' }]);
  outputs.remove('hall');
  expect(outputs.nextPosition()).toBe(0);
});

test('an output keeps its place among those that were made later', () => {
  // All three have position 0, so the time of creation and then the rowid decide. The ids are out
  // of alphabetical order to show that they play no part.
  for (const id of ['c', 'a', 'b']) outputs.insert(output({ id }));
  expect(outputs.list().map(({ id }) => id)).toEqual(['c', 'a', 'b']);
});

test('an output whose theme another computer deleted is stored without it', () => {
  outputs.insert(output({ id: 'hall', themeId: 'gone' }));
  expect(outputs.get('hall')).toEqual(output({ id: 'hall' }));
  // The update has to look the theme up as well, not just the insert.
  outputs.update(output({ id: 'hall', name: 'Foyer', themeId: 'gone' }));
  expect(outputs.get('hall')).toEqual(output({ id: 'hall', name: 'Foyer' }));
});

test('deleting a stage layout gives its outputs the built-in one', () => {
  const layouts = new StageLayoutsRepo(db);
  layouts.put({ id: 'band', name: 'Band', def: { background: '#000000', widgets: [] } });
  outputs.insert(output({ id: 'stage', stageLayoutId: 'band' }));
  // No layout 'plain' was stored, yet its id is kept as given. It shows that removing 'band'
  // clears the outputs that name 'band' and leaves others alone.
  outputs.insert(output({ id: 'other', stageLayoutId: 'plain' }));
  layouts.remove('band');
  expect(layouts.list()).toEqual([]);
  expect(outputs.list().map(({ stageLayoutId }) => stageLayoutId)).toEqual([null, 'plain']);
});
