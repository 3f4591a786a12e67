/*
 * Drives the history with steps that write one settings row in a real database, so that rollbacks
 * can be seen. `write` also notes a key for each value, and `watch` hands these keys to the
 * history as the records touched. The tests cover the limit, failing steps and forgetting, and
 * they count the calls of `onChange`.
 */
import { beforeEach, expect, test } from 'vitest';
import { openDatabase } from '../openDatabase.ts';
import { History, type HistoryCommand } from './History.ts';

let history: History;
let changes: number;
/** What the steps have written, each also into the library. */
let written: Set<string>;
let broken: boolean;
/**
 * Shared by all tests in the file, which is why the settings are emptied before each.
 */
const { db } = openDatabase(':memory:');
const stored = () => db.prepare("SELECT value FROM settings WHERE key = 'test'").pluck().get();

beforeEach(() => {
  changes = 0;
  broken = false;
  db.exec('DELETE FROM settings');
  const watch = (run: () => void) => {
    // A new set for each run, so that a step gets no keys from the one before.
    written = new Set();
    run();
    return written;
  };
  history = new History({ db, watch, onChange: () => changes++ });
});

const write = (value: string) => () => {
  db.prepare("INSERT OR REPLACE INTO settings (key, value) VALUES ('test', ?)").run(`"${value}"`);
  written.add(`song:${value}`);
  // Throws after the row is written, so the test fails unless the transaction takes the row back.
  if (broken) throw new Error('The disk is full');
};
const step = (label: string): HistoryCommand => ({ label, apply: write(label), revert: write(`not ${label}`) });

test('the last 200 steps can be undone, and those that were undone can be done again until there is a new one', () => {
  for (let n = 0; n <= 200; n++) history.perform(step(`${n}`));
  let undone = 0;
  while (history.undo()) undone++;
  // Of the 201 steps the oldest, `0`, was dropped, so 200 can be undone and `1` is the next to
  // redo. 201 steps done and 200 undone make 401 changes.
  expect([undone, history.undoLabel, history.redoLabel, changes]).toEqual([200, null, '1', 401]);
  expect([history.redo(), history.redo()]).toEqual([true, true]);
  expect([stored(), history.undoLabel, history.redoLabel]).toEqual(['"2"', '2', '3']);
  history.perform({ apply() {}, revert() {} });
  // The new step has no label, so null stands here although it can be undone. It has also emptied
  // the list of steps to redo.
  expect([history.undoLabel, history.redoLabel, history.redo()]).toEqual([null, null, false]);
});

test('a step that fails leaves nothing behind, in the library and in the history', () => {
  for (const label of ['a', 'b', 'c']) history.perform(step(label));
  history.undo();
  broken = true;
  expect(() => history.perform(step('d'))).toThrow('The disk is full');
  // The failed `d` was not added, and `c` can still be done again.
  expect([stored(), history.undoLabel, history.redoLabel]).toEqual(['"not c"', 'b', 'c']);
  expect(() => history.redo()).toThrow('The disk is full');
  expect(() => history.undo()).toThrow('The disk is full');
  // The failed redo dropped `c` and the failed undo dropped `b`. The four changes are three steps
  // done and one undone; failures are not reported.
  expect([stored(), history.undoLabel, history.redoLabel, changes]).toEqual(['"not c"', 'a', null, 4]);
});

test('steps on what another computer has changed are forgotten', () => {
  for (const label of ['a', 'b', 'c', 'd']) history.perform(step(label));
  history.undo();
  expect(history.forget(['song:x', 'parked'])).toBe(false);
  expect(history.forget(['song:c'])).toBe(true);
  expect(history.undoLabel).toBe('b');
  // Only undoing it wrote this record.
  expect(history.forget(['song:not d'])).toBe(true);
  // `d` was waiting to be done again and has now been dropped as well.
  expect(history.redo()).toBe(false);
  // Four steps and one undo; `forget` itself reports no change, while `clear` does.
  expect(changes).toBe(5);
  history.clear();
  expect([history.undo(), changes]).toEqual([false, 6]);
});
