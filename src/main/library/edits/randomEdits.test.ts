/*
 * Performs random edits, undos and redos on a library and compares it after each action with a
 * model of what it should hold. The model is the list `states` with the position `at`: an edit
 * that made a step cuts off what was undone and appends, while undo and redo only move the
 * position. At the end everything is undone back to the start and then redone to the last state.
 * All choices come from one seed, so a failure can be run again.
 */
import { isDeepStrictEqual } from 'node:util';
import { expect, test } from 'vitest';
import { type EditableLibrary, editableLibrary, item, mediaRow, presentation, song } from '../../../../test/editableLibrary.ts';
import { later, SaidError } from '../../../i18n/said.ts';
import { DEFAULT_MEDIA_SETTINGS } from '../../../shared/library/media.ts';
import { DEFAULT_STAGE_LAYOUT } from '../../../shared/library/stageLayouts.ts';
import { DEFAULT_THEME_DEF } from '../../../shared/library/themes.ts';

/** Every seed that failed once; the test's name tells it. */
const FAILED: number[] = [];
const ACTIONS = 300;

// Runs the listed seeds and one fresh seed each time.
test.each([...FAILED, Math.ceil(Math.random() * 1e9)])('seed %i: random edits can be undone and done again at any time', (seed) => {
  const it = editableLibrary();
  const random = randomFrom(seed);
  const edits = editsOf(it, random);
  /** The library after each step that is not undone, and then after those that are. */
  const states = [it.contents()];
  // Index in `states` of what the library should hold now. States behind it are those that redo
  // can reach.
  let at = 0;

  const edit = () => {
    // Copies the number, to tell afterwards whether the edit made a step or changed nothing.
    const { done } = it.steps;
    try {
      edits[random(edits.length)]?.();
    } catch (error) {
      // A refusal with a message for the operator is a fair outcome, such as deleting the default
      // theme. Any other error fails the test.
      if (!(error instanceof SaidError)) throw error;
    }
    // A new step ends what could be redone: with four states and `at` 1, the new one becomes index
    // 2 and the old 2 and 3 go.
    if (it.steps.done > done) states.splice(++at, states.length, it.contents());
  };
  const undo = () => {
    // `at` still has its earlier value here, so the answer must be true exactly when there was a
    // step to undo.
    expect(it.history.undo()).toBe(at > 0);
    at = Math.max(0, at - 1);
  };
  const redo = () => {
    expect(it.history.redo()).toBe(at < states.length - 1);
    // Stays on the last state when there is nothing to redo.
    at = Math.min(states.length - 1, at + 1);
  };

  for (let n = 0; n < ACTIONS; n++) {
    const before = it.contents();
    // Leaves only what this one action writes.
    it.written.clear();
    // Three in five actions are edits, so that the history grows faster than it is undone.
    [edit, edit, edit, undo, redo][random(5)]?.();
    const after = it.contents();
    // Holds for refused edits too: they must leave nothing half done.
    expect(after).toEqual(states[at]);
    // The studio is sent what is written: nothing may change without a word.
    expect(namesOf(it.written)).toEqual(expect.arrayContaining(changedKinds(before, after)));
  }
  // `undo` checks its own answer, so this also proves that the history reaches back to the first
  // step.
  while (at > 0) undo();
  expect(it.contents()).toEqual(states[0]);
  while (at < states.length - 1) redo();
  expect(it.contents()).toEqual(states.at(-1));
});

type Contents = ReturnType<EditableLibrary['contents']>;

/** Settings tell of themselves. */
const changedKinds = ({ settings: _, ...before }: Contents, after: Contents) =>
  Object.entries(before).flatMap(([kind, records]) => (isDeepStrictEqual(records, Object(after)[kind]) ? [] : kind));

/**
 * Items are written under a name of their own but count as a change of services in the comparison.
 */
const namesOf = (written: ReadonlySet<string>) => [...written].map((records) => (records === 'serviceItems' ? 'services' : records));

/** Whole numbers from 0 to below `end`, the same for the same seed. */
function randomFrom(seed: number): (end: number) => number {
  let state = seed;
  return (end) => {
    // The product stays below 2 to the power of 53, so it is exact. Seed 1 gives 16807, and
    // `random(5)` then answers 2.
    state = (state * 16_807) % 2_147_483_647;
    return state % end;
  };
}

/** Each changes some record, which may have been deleted before. */
function editsOf({ library, services, settings }: EditableLibrary, random: (end: number) => number): (() => unknown)[] {
  // These lists gain the ids of new records and lose none, so later edits also meet records that
  // are gone.
  const songs = ['Grace', 'Holy'];
  const themes = ['Bright', 'Amber'];
  const files = ['a', 'b', 'c'];
  const presentations = ['Sermon'];
  const templates = ['Nursery', 'Car'];
  const layouts = ['Band', 'Choir'];
  const plans = ['Sunday', 'Easter'];
  const items = ['A', 'B', 'C', 'D', 'E', 'X', 'Y'];
  // Only songs get a deleted theme back, so all else is shown in the one that is never deleted.
  const look = () => any([null, 'Dark']);

  const any = <Value>(values: readonly Value[]): Value => {
    const value = values[random(values.length)];
    // An empty list ends here, since a remainder by 0 is NaN and finds no value. Null is a valid
    // choice and passes.
    if (value === undefined) throw new Error('Nothing to choose from');
    return value;
  };
  // Takes each id with a chance of one in three. The outcome may be empty, which tries edits
  // without a step.
  const some = (ids: readonly string[]) => ids.filter(() => random(3) === 0);
  // Numbers the names, so that no two are alike. Some also serve as ids, which must not clash.
  let made = 0;
  const name = () => `Name ${made++}`;
  const label = later('history.change', { name: 'it' });
  // Read when an edit runs, because earlier edits and undos change which service is open.
  const open = () => settings.get('show.serviceId');
  /** The service of an item, or another. */
  const planOf = (id: string) => services.item(id)?.serviceId ?? any(plans);
  // `refId` is a song whatever the type, and possibly one that has been deleted.
  const newItem = () => item('', { type: any(['header', 'song', 'announcement']), refId: any(songs), text: name(), themeId: look() });

  return [
    () => songs.push(library.saveSong(song(name(), { id: any(songs), themeId: any([null, ...themes]) }))),
    () => songs.push(...library.addSongs([song(name()), song(name())])),
    () => library.removeSong(any(songs)),
    () => themes.push(library.saveTheme({ id: any(themes), name: name(), def: DEFAULT_THEME_DEF })),
    () => library.removeTheme(any(themes)),
    () => library.setDefaultTheme(any(['Dark', ...themes])),
    () => {
      const row = mediaRow(name());
      library.addMedia([row]);
      // Reached only once the import has succeeded.
      files.push(row.id);
    },
    () => library.updateMedia(any(files), { ...DEFAULT_MEDIA_SETTINGS, volume: random(2) }),
    () => library.renameMedia(any(files), name()),
    () => library.removeMediaMany(some(files)),
    () => presentations.push(library.savePresentation(presentation(name(), { id: any(presentations), themeId: look() }))),
    () => library.addPresentation({ ...presentation(name()), id: name(), source: 'pptx' }, [mediaRow(name())]),
    () => library.removePresentation(any(presentations)),
    () => templates.push(library.saveTemplate({ id: any(templates), name: name(), template: '{n}', style: 'banner', targets: 'all' })),
    () => library.removeTemplate(any(templates)),
    () => layouts.push(library.saveStageLayout({ id: any(layouts), name: name(), def: DEFAULT_STAGE_LAYOUT })),
    () => library.removeStageLayout(any(layouts)),
    () => plans.push(library.createService(name(), open())),
    () => library.renameService(any(plans), name()),
    () => library.updateService(any(plans), { scheduledFor: any([null, '2025-03-09']), notes: any(['', 'Bring candles']) }),
    () => library.removeService(open() ?? '', null),
    () => items.push(library.addItem(any(plans), newItem(), random(9), '')),
    () => items.push(...library.addItems(any(plans), [newItem(), newItem()], label, any([null, 0]))),
    () => items.push(...library.duplicateItems(any(plans), some(items), any([null, 2]), label)),
    () => {
      // Drawn once, since the service and the move must concern the same item.
      const id = any(items);
      library.moveItem(planOf(id), id, random(9), '');
    },
    () => library.moveItems(any(plans), some(items), random(9)),
    () => {
      const id = any(items);
      // The `id` after the spread makes this new content for an existing item.
      library.updateItem(planOf(id), { ...newItem(), id }, '');
    },
    () => library.setMusicKey(any(items), any([null, 'G', 'Bb']), ''),
    () => library.removeItems(any(plans), some(items), label),
    () => library.createOutput(),
    () => library.updateOutput('Hall', { name: name(), stageLayoutId: any(layouts), themeId: look() }),
    () => library.removeOutput('Stage'),
    () => library.setSetting('ai.captions', random(2) === 0),
    () => library.setSetting('quotes.saved', []),
  ];
}
