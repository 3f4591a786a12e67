/*
 * Feeds failures to a made-up process and reads the log file of a started program to see which
 * were written down.
 */
import { EventEmitter } from 'node:events';
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { startProgram } from '../../../test/startProgram.ts';
import { keepRunning } from './keepRunning.ts';

test('a stray failure is written down and a closed console is none', async () => {
  const { log } = await startProgram();
  // Plain emitters take the place of the real process, whose own handlers belong to the test
  // runner.
  const process = Object.assign(new EventEmitter(), { stdout: new EventEmitter(), stderr: new EventEmitter() });
  keepRunning(process, log);

  process.emit('uncaughtException', new Error('stray'));
  process.emit('unhandledRejection', 'lost');
  // An emitter throws when `error` has no listener, so without the handlers these two lines would
  // themselves fail the test.
  process.stdout.emit('error', new Error('write EPIPE'));
  process.stderr.emit('error', new Error('write EPIPE'));

  const lines = readFileSync(log.file, 'utf8');
  expect(lines).toContain('ERROR Uncaught exception in main process: Error: stray\n');
  expect(lines).toContain('ERROR Unhandled promise rejection in main process: lost\n');
  expect(lines).not.toContain('EPIPE');
});
