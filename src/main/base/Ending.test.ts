/*
 * Checks in which order things end and that none of them can hold up the others for good. Names
 * are pushed to one list as they end, and log lines to another, so order and warnings can be
 * compared exactly. Time passes only when a test moves its clock; between such moves the tests let
 * pending promises settle, because the next member, and its time limit, starts only after the one
 * before.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { Ending } from './Ending.ts';

function openEnding() {
  const clock = new TestClock();
  const ended: string[] = [];
  const lines: string[] = [];
  const log = {
    warn: (line: string) => void lines.push(line),
    error: (line: string, cause: unknown) => void lines.push(`${line}: ${cause}`),
  };
  const ending = new Ending({ clock, log });
  /** Joins and ends at once, or when the answered function is called. */
  const begin = (name: string) => ending.join(name, () => ended.push(name));
  // The answered function lets it finish; until that is called, its end stays pending. Without
  // withinMs the limit of 5 seconds holds.
  const beginSlow = (name: string, withinMs?: number) => {
    let finish = () => {};
    const finished = new Promise<void>((resolve) => {
      finish = resolve;
    });
    ending.join(name, () => finished.then(() => ended.push(name)), withinMs);
    return finish;
  };
  return { clock, ending, ended, lines, begin, beginSlow };
}

/** All that can happen without time passing. */
const rest = () => new Promise(setImmediate);

test('what began last ends first, each after the one before, and what was done early is not ended again', async () => {
  const { ending, ended, lines, begin, beginSlow } = openEnding();
  begin('library');
  const leave = begin('backup');
  const save = beginSlow('recording');
  begin('studio');
  // It has left before the end begins, so its name must not turn up among the ended.
  leave();

  const all = ending.end();
  await rest();
  // The recording has begun to end but is not done, and the library waits behind it.
  expect(ended).toEqual(['studio']);
  save();
  await all;
  expect(ended).toEqual(['studio', 'recording', 'library']);
  expect(lines).toEqual([]);
});

test('what never ends is written down when its time is up, and the rest ends all the same', async () => {
  const { clock, ending, ended, lines, begin, beginSlow } = openEnding();
  begin('library');
  beginSlow('the network video');
  beginSlow('the recording', 60_000);

  const all = ending.end();
  await rest();
  // Only the recording, which joined last, is being timed. The limit of the network video has not
  // begun, or its warning would already be there after 5 seconds.
  clock.pass(59_999);
  expect(lines).toEqual([]);
  clock.pass(1);
  // Lets the loop go on to the network video, whose 5 seconds must be running before the clock
  // moves again.
  await rest();
  clock.pass(5000);
  await all;
  expect(ended).toEqual(['library']);
  expect(lines).toEqual([
    'Ending the recording takes more than 60 s: the rest ends meanwhile',
    'Ending the network video takes more than 5 s: the rest ends meanwhile',
  ]);
});

test('what fails to end is written down, and the rest ends all the same', async () => {
  const { ending, ended, lines, begin } = openEnding();
  begin('library');
  ending.join('the backup', async () => {
    throw new Error('The disk is full');
  });
  // This one throws at once, while the backup answers a promise that fails. Both must come out as
  // the same kind of log line.
  ending.join('the stream', () => {
    throw new Error('The network is gone');
  });

  await ending.end();
  expect(ended).toEqual(['library']);
  expect(lines).toEqual(['Ending the stream failed: Error: The network is gone', 'Ending the backup failed: Error: The disk is full']);
});

test('what begins while the program is ending ends too, before what was there already', async () => {
  const { ending, ended, begin } = openEnding();
  begin('library');
  // By now the recording has left the members, so the upload that joins here is the last one and
  // goes before the library.
  ending.join('recording', () => {
    ended.push('recording');
    begin('upload of the recording');
  });

  await ending.end();
  expect(ended).toEqual(['recording', 'upload of the recording', 'library']);
});

test('however often the program is asked to end, also by what is ending, each thing ends once', async () => {
  const { ending, ended, begin, beginSlow } = openEnding();
  begin('library');
  const save = beginSlow('recording');
  ending.join('studio', () => {
    ended.push('studio');
    // Not awaited: it gets the promise of the whole end, which in turn waits for this very member,
    // so awaiting it would last until the time limit.
    void ending.end();
  });

  const first = ending.end();
  await rest();
  const again = ending.end();
  save();
  await Promise.all([first, again]);
  await ending.end();
  expect(ended).toEqual(['studio', 'recording', 'library']);
});
