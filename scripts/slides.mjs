// `npm run slides [folder]`: saves the sample slides as screens of two sizes show them.
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { runnerImport } from 'vite';

const folder = process.argv[2] ?? join('.cache', 'pictures', 'slides');
const { module } = await runnerImport(fileURLToPath(new URL('../test/openSlides.ts', import.meta.url)), { configFile: false });
const { open, close } = await module.openSlides();
for (const width of [1920, 1280]) {
  const page = await open(width);
  for (const canvas of await page.locator('canvas').all()) {
    const path = join(folder, `${await canvas.getAttribute('id')}-${width}.png`);
    await canvas.screenshot({ path });
    console.log(path);
  }
}
await close();
