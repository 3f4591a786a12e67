// `npm run slides [folder]`: saves the sample slides as screens of two sizes show them.
import { join } from 'node:path';
import { load } from './load.mjs';

const folder = process.argv[2] ?? join('.cache', 'pictures', 'slides');
const { openSlides } = await load('test/openSlides.ts');
const { open, close } = await openSlides();
for (const width of [1920, 1280]) {
  const page = await open(width);
  for (const canvas of await page.locator('canvas').all()) {
    const path = join(folder, `${await canvas.getAttribute('id')}-${width}.png`);
    await canvas.screenshot({ path });
    console.log(path);
  }
}
await close();
