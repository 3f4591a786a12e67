// Runs the benchmarks of the folder bench, or those that are named: `npm run bench translate`.
import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { load } from './load.mjs';

const folder = fileURLToPath(new URL('../bench/', import.meta.url));
const named = process.argv.slice(2).map((name) => `${name}.ts`);
for (const file of named.length > 0 ? named : readdirSync(folder)) await load(`bench/${file}`);
