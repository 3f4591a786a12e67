/*
 * Runs `Log` on real temporary folders and compares what reaches the file with what reaches the
 * console. The test clock stands at 0, so every line begins with the first moment of 1970 and can
 * be compared word for word.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { Log } from './log.ts';

/**
 * Equals `MAX_BYTES` in `log.ts`, 5 × 1024 × 1024, which is not exported: both must change
 * together.
 */
const LIMIT = 5_242_880;

function openLog(earlier = '') {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  mkdirSync(join(folder, 'logs'));
  // Has to be there before `new Log`, since the size is looked at only in the constructor.
  writeFileSync(join(folder, 'logs/main.log'), earlier);
  const shown: string[] = [];
  const log = new Log({
    folder,
    clock: new TestClock(),
    console: { info: (line) => shown.push(line), error: (line) => shown.push(`! ${line}`) },
  });
  return { log, shown, read: (name: string) => readFileSync(join(folder, 'logs', name), 'utf8') };
}

test('each line is in the file at once, with its cause in full', () => {
  const { log, shown, read } = openLog();
  const broken = new Error('disk full');

  log.info('started');
  log.warn('slow');
  log.error('Saving failed', broken);
  log.error('Microphone', 'unplugged');

  const lines = [
    '1970-01-01T00:00:00.000Z INFO  started',
    '1970-01-01T00:00:00.000Z WARN  slow',
    `1970-01-01T00:00:00.000Z ERROR Saving failed: ${broken.stack}`,
    '1970-01-01T00:00:00.000Z ERROR Microphone: unplugged',
  ];
  expect(read('main.log')).toBe(`${lines.join('\n')}\n`);
  // Warnings go to `console.info` like plain news; only errors get the `!` of `console.error`.
  expect(shown).toEqual([lines[0], lines[1], `! ${lines[2]}`, `! ${lines[3]}`]);
});

test('a log that has grown too long is put aside at the next start, not a byte earlier', () => {
  const full = openLog('x'.repeat(LIMIT));
  full.log.info('goes on');
  // A file of exactly the limit is kept, and the 39 bytes of the new line follow it.
  expect(full.read('main.log')).toHaveLength(LIMIT + '1970-01-01T00:00:00.000Z INFO  goes on\n'.length);

  const over = openLog('x'.repeat(LIMIT + 1));
  over.log.info('begins');
  expect(over.read('main.old.log')).toHaveLength(LIMIT + 1);
  expect(over.read('main.log')).toMatch(/begins\n$/);
  // One line and the empty piece behind its line feed: nothing of the old log is left.
  expect(over.read('main.log').split('\n')).toHaveLength(2);
});

test('without a folder to write to, the program still starts and speaks on the console', () => {
  const shown: string[] = [];
  const console = { info: (line: string) => shown.push(line), error: (line: string) => shown.push(line) };
  new Log({ folder: '/dev/null', clock: new TestClock(), console }).info('started');
  // The constructor's own warning is shown first, because no folder can be made below `/dev/null`;
  // hence the look at the last line.
  expect(shown.at(-1)).toMatch(/started$/);
});
