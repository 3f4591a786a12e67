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

test('the environment wins over the file, and no value is logged', () => {
  writeFileSync(file, 'KEY=secret\nURL=http://x\nOFF=1\nEMPTY=');
  const environment = { URL: 'http://own', OFF: '' };
  loadEnv(file, log, environment);
  expect(environment).toEqual({ KEY: 'secret', URL: 'http://own', OFF: '' });
  expect(lines).toEqual([`info Settings read from ${file}: KEY, URL, OFF`]);
});

test('a start without the file is silent, and one that cannot be read is reported', () => {
  loadEnv(file, log, {});
  expect(lines).toEqual([]);
  mkdirSync(file);
  loadEnv(file, log, {});
  expect(lines).toEqual([expect.stringContaining(`warn Could not read ${file}: `)]);
});
