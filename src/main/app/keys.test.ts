/*
 * Takes the keys of outside services through a whole program: pasted in the studio, found in the
 * environment or in the settings file, and read again after a restart. A local server plays the
 * services and accepts one known key. Besides the status that the studio shows, the tests look for
 * the key itself in the log, the database and the environment, where it must not turn up in the
 * clear. Restarts use the same folder, and the desktop's account key decides whether saved keys
 * can be read.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openKeyServices } from '../../../test/openKeyServices.ts';
import { BOOTH, emptyFolder, startProgram, studioPage } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { SERVICE_KEYS } from '../../shared/app/serviceKeys.ts';

const KEY = 'a-key-that-is-known';

interface Start {
  /** Another start on the same one finds the keys that were saved. */
  folder?: string;
  /**
   * The program may add to this object, so tests that start twice hand over a copy each time;
   * otherwise the first start could influence the second.
   */
  environment: NodeJS.ProcessEnv;
  desktop?: TestDesktop;
}

async function openStudio({ folder = emptyFolder(), environment, desktop = new TestDesktop([BOOTH]) }: Start) {
  const { log, quit } = await startProgram(desktop, folder, environment);
  const orv = studioPage(desktop);
  const status = async () => (await orv.getState()).keys;
  // The log is read at each call, so lines written after the start are found as well.
  return { orv, status, quit, folder, environment, log: () => readFileSync(log.file, 'utf8') };
}

test('a pasted key is tried with its service, works after a restart, and can then still be removed', async () => {
  const { environment } = await openKeyServices({ known: KEY });
  const first = await openStudio({ environment: { ...environment } });
  // Copied text often brings blanks and a line break along. These are trimmed, and the service is
  // asked about the key alone.
  for (const service of SERVICE_KEYS) expect(await first.orv.keys.set(service, ` ${KEY}\n`)).toEqual({ checked: true });
  expect(Object.values(first.environment ?? {})).not.toContain(KEY);
  await first.quit();

  // Searches the raw bytes of the database, so a key stored readably in any table would be found.
  expect(readFileSync(join(first.folder, 'library/orvella.db')).includes(KEY)).toBe(false);
  expect(first.log()).toContain('INFO  The deepgram key was saved and accepted by the service\n');
  expect(first.log()).not.toContain(KEY);

  const second = await openStudio({ folder: first.folder, environment: { ...environment } });
  expect(await second.status()).toEqual({ deepgram: 'saved', anthropic: 'saved', apiBible: 'saved' });
  expect(Object.values(second.environment ?? {})).not.toContain(KEY);
  await second.orv.keys.remove('apiBible');
  expect(await second.status()).toMatchObject({ anthropic: 'saved', apiBible: 'none' });
});

// The first three fail on their form alone. The zero-width space counts because it is no white
// space to `trim` and cannot be seen by the operator. The fourth has a proper form, so it gets as
// far as the service and is refused there.
test.each([
  ['too short', 'seven77', 'That does not look like a key'],
  ['with a blank inside', 'two words', 'That does not look like a key'],
  ['with something invisible inside', `copied\u200b${KEY}`, 'That does not look like a key'],
  ['that its service does not know', 'another-key', 'The service refused this key.'],
])('a key %s is not kept', async (_title, pasted, refusal) => {
  const { environment } = await openKeyServices({ known: KEY });
  const { orv, status } = await openStudio({ environment });
  for (const service of SERVICE_KEYS) await expect(orv.keys.set(service, pasted)).rejects.toThrow(refusal);
  expect(await status()).toEqual({ deepgram: 'none', anthropic: 'none', apiBible: 'none' });
});

test('without the network a key is kept unchecked', async () => {
  const { environment, is } = await openKeyServices({ known: KEY });
  is('away');
  const { orv, status, log } = await openStudio({ environment });
  // An unreachable service says nothing about the key, so it is saved and the answer admits that
  // it was not checked; a refusal would have thrown.
  expect(await orv.keys.set('anthropic', KEY)).toEqual({ checked: false });
  expect(await status()).toMatchObject({ anthropic: 'saved' });
  expect(log()).toContain('The anthropic key was saved, unchecked (the service could not be reached)');
});

test('a key of the environment wins, and only there it can be changed', async () => {
  // A variable that holds nothing but a blank counts as not set.
  const { orv, status } = await openStudio({ environment: { DEEPGRAM_API_KEY: KEY, ANTHROPIC_API_KEY: ' ' } });
  expect(await status()).toEqual({ deepgram: 'env', anthropic: 'none', apiBible: 'none' });
  const refusal = 'This key is set in the .env file: change or remove it there.';
  await expect(orv.keys.set('deepgram', 'another-key')).rejects.toThrow(refusal);
  await expect(orv.keys.remove('deepgram')).rejects.toThrow(refusal);
  // `JSON.parse` returns `any`, which gets a name past the compiler that is not among the
  // services. Giving `toThrow` an Error compares the whole message, where a string would only have
  // to be part of it.
  await expect(orv.keys.remove(JSON.parse('"github"'))).rejects.toThrow(new Error('Unknown key: github'));
});

test('a key of the settings file counts as one of the environment without being put there', async () => {
  const folder = emptyFolder();
  writeFileSync(join(folder, '.env'), `ANTHROPIC_API_KEY=${KEY}\nANTHROPIC_BASE_URL=http://127.0.0.1:9\n`);
  const { orv, status, environment, log } = await openStudio({ folder, environment: {} });
  expect(await status()).toEqual({ deepgram: 'none', anthropic: 'env', apiBible: 'none' });
  await expect(orv.keys.remove('anthropic')).rejects.toThrow('This key is set in the .env file');
  // Other entries of the file do reach the environment, which shows that it was read and that the
  // key alone was held back.
  expect(environment).toHaveProperty('ANTHROPIC_BASE_URL');
  expect(Object.values(environment ?? {})).not.toContain(KEY);
  expect(log()).not.toContain(KEY);
});

test('on an account that cannot protect a key it is not kept, and one that came from another account counts as none', async () => {
  const { environment } = await openKeyServices({ known: KEY });
  const first = await openStudio({ environment: { ...environment } });
  await first.orv.keys.set('deepgram', KEY);
  await first.quit();

  const desktop = new TestDesktop([BOOTH]);
  // The folder is the same but the account key differs, so the saved key is still there and cannot
  // be decrypted. It is reported as `none` and the start does not fail.
  desktop.accountKey = new Uint8Array(32).fill(1);
  const { orv, status } = await openStudio({ folder: first.folder, environment: { ...environment }, desktop });
  expect(await status()).toMatchObject({ deepgram: 'none' });
  // Now the account offers no protection at all: saving has to be refused, as the key could only
  // be kept readably.
  desktop.accountKey = null;
  await expect(orv.keys.set('deepgram', KEY)).rejects.toThrow('cannot protect the key on this account');
  expect(await status()).toMatchObject({ deepgram: 'none' });
});

test('saved keys are there as soon as the operator has opened his key ring', async () => {
  const { environment } = await openKeyServices({ known: KEY });
  const first = await openStudio({ environment: { ...environment } });
  await first.orv.keys.set('deepgram', KEY);
  await first.quit();

  const desktop = new TestDesktop([BOOTH]);
  // Kept before it is taken away, because only the same account key can open what the first start
  // saved.
  const ring = desktop.accountKey ?? new Uint8Array();
  desktop.accountKey = null;
  const { orv, status } = await openStudio({ folder: first.folder, environment: { ...environment }, desktop });
  expect(await status()).toMatchObject({ deepgram: 'none' });
  // Listens before the unlocking, so the push cannot be missed. A push may carry other parts of
  // the state, hence the wait for one with `keys`.
  const pushed = new Promise((resolve) => orv.onState(({ keys }) => keys && resolve(keys)));
  desktop.unlock(ring);
  // Taken from the push and not from `getState`: the studio has to learn of the keys without
  // asking.
  expect(await pushed).toMatchObject({ deepgram: 'saved' });
});
