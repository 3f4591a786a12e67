// Brings a library file up to date, from the sources as they are: `npm run migrate -- --db <file>`.
import { fileURLToPath } from 'node:url';
import { runnerImport } from 'vite';

await runnerImport(fileURLToPath(new URL('../src/main/app/migrate.ts', import.meta.url)), { configFile: false });
