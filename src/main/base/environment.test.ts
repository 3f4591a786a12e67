/*
 * Checks how lines of a `.env` file become pairs, and how `loadEnv` shares them out between the
 * environment and the file's keys. Each test gets its own folder and an empty `lines`, in which
 * the log's output is collected with its level in front.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadEnv, parseEnv } from './environment.ts';

let folder: string;
let file: string;
let lines: string[];
const log = { info: (line: string) => lines.push(`info ${line}`), warn: (line: string) => lines.push(`warn ${line}`) };

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-env-'));
  file = join(folder, '.env');
  lines = [];
});
afterEach(() => rmSync(folder, { recursive: true }));

// Within one file the last line of a name wins, so `A=1` gives way to `A=3`. Quotes go only as a
// pair around the whole value: `"half` keeps its one.
test.each([
  ['A=1\r\n# B=2\r\n\r\nA=3', { A: '3' }],
  ['\ufeffA = two words ', { A: 'two words' }],
  ['A="in  quotes"\nB=\'x\'\nC="half\nD="', { A: 'in  quotes', B: 'x', C: '"half', D: '"' }],
  ['URL=http://x/?a=b # all of it', { URL: 'http://x/?a=b # all of it' }],
  ['=1\nnone\nA-B=1\nA B=1\n1A=1\nexport C=1', {}],
  ['A=\nB=""', { A: '', B: '' }],
])('reads %j', (text, values) => {
  expect(Object.fromEntries(parseEnv(text))).toEqual(values);
});

test('the environment wins over the file, keys stay out of it, and no value is logged', () => {
  // One name for each case: NAME is free, URL is set outside, OFF is set to nothing outside and
  // stays so, EMPTY is dropped, `a_key` is kept in capitals, and B_KEY yields to the environment.
  writeFileSync(file, 'NAME=ours\nURL=http://x\nOFF=1\nEMPTY=\na_key=secret\nB_KEY=secret');
  const surroundings = { environment: { URL: 'http://own', OFF: '', B_KEY: 'own' }, fileKeys: {} };
  loadEnv(file, surroundings, log);
  expect(surroundings).toEqual({
    environment: { NAME: 'ours', URL: 'http://own', OFF: '', B_KEY: 'own' },
    fileKeys: { A_KEY: 'secret' },
  });
  // Names that lost to the environment are listed too, spelled as in the file; only EMPTY is
  // missing, because it has no value.
  expect(lines).toEqual([`info Settings read from ${file}: NAME, URL, OFF, a_key, B_KEY`]);
});

test('of two files the first wins', () => {
  const surroundings = { environment: {}, fileKeys: {} };
  for (const text of ['NAME=first\nA_KEY=first', 'NAME=second\nA_KEY=second']) {
    writeFileSync(file, text);
    loadEnv(file, surroundings, log);
  }
  expect(surroundings).toEqual({ environment: { NAME: 'first' }, fileKeys: { A_KEY: 'first' } });
});

test('a start without the file is silent, and one that cannot be read is reported', () => {
  const surroundings = { environment: {}, fileKeys: {} };
  loadEnv(file, surroundings, log);
  expect(lines).toEqual([]);
  // A folder at this path exists but cannot be read as a file, which leads past the silent return
  // into the warning.
  mkdirSync(file);
  loadEnv(file, surroundings, log);
  expect(lines).toEqual([expect.stringContaining(`warn Could not read ${file}: `)]);
});
