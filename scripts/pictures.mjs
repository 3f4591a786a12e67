// `npm run pictures [es] [light] [1920x1080] [folder]`: saves all that the studio can show, with the sample church, and says which texts are cut.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { startVitest } from 'vitest/node';

/** @type {[RegExp, string][]} */
const KINDS = [
  [/^[a-z]{2}$/, 'language'],
  [/^(dark|light)$/, 'theme'],
  [/^\d+x\d+$/, 'size'],
  [/./, 'folder'],
];
const given = process.argv.slice(2).map((word) => [KINDS.find(([kind]) => kind.test(word))?.[1], word]);
const wanted = { language: 'en', theme: 'dark', size: '1100x700', ...Object.fromEntries(given) };
const { language, theme, size, folder = join('.cache', 'pictures', `${language}-${theme}-${size}`) } = wanted;

const env = { PICTURES: JSON.stringify({ language, theme, size, folder }) };
const include = ['test/walk/savePictures.ts'];
const run = await startVitest('test', [], { config: false, watch: false, reporters: ['minimal'], include, env });
await run.close();
if (!process.exitCode)
  console.log(`They are in ${folder}. Texts that have not enough room there:\n${readFileSync(join(folder, 'cut.txt'), 'utf8')}`);
