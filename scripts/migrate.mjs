// Brings a library file up to date, from the sources as they are: `npm run migrate -- --db <file>`.
import { load } from './load.mjs';

await load('src/main/app/migrate.ts');
