import { fileURLToPath } from 'node:url';
import { runnerImport } from 'vite';

/** What a source file exports, without a build. The path is that from the project's folder. */
export async function load(/** @type {string} */ path) {
  const { module } = await runnerImport(fileURLToPath(new URL(`../${path}`, import.meta.url)), { configFile: false });
  return module;
}
