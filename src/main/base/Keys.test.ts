/*
 * Follows keys from the environment and pasted ones through a real database file, with a test
 * desktop that protects and reveals the secrets. The check accepts whatever is pasted.
 */
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { emptyFolder } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { Keys } from './Keys.ts';
import { Secrets } from './Secrets.ts';

test('whoever speaks with a service gets its newest key, given or pasted', async () => {
  const { db } = openDatabase(join(emptyFolder(), 'orvella.db'));
  onTestFinished(() => void db.close());
  const desktop = new TestDesktop([]);
  const secrets = new Secrets({ db, protect: (text) => desktop.protect(text), reveal: (secret) => desktop.reveal(secret) });
  // The first value must lose its blanks. The second is empty once trimmed and counts as not
  // given, or setting that key below would be refused.
  const given: Record<string, string> = { DEEPGRAM_API_KEY: ' given-from-outside\n', ANTHROPIC_API_KEY: ' ' };
  // Each call makes new Keys over the same secrets, as a restart would, which shows that a change
  // was stored and not just remembered.
  const start = () => new Keys({ secrets, given: (variable) => given[variable], check: async () => 'ok', log: { info() {} } });

  const keys = start();
  expect([keys.get('deepgram'), keys.get('anthropic'), keys.get('apiBible')]).toEqual(['given-from-outside', null, null]);
  await keys.set('anthropic', 'the-first-one');
  await keys.set('anthropic', 'the-second-one');
  expect([keys.get('anthropic'), start().get('anthropic')]).toEqual(['the-second-one', 'the-second-one']);
  keys.remove('anthropic');
  expect([keys.get('anthropic'), start().get('anthropic')]).toEqual([null, null]);
});
