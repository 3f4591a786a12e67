// Prints what the items of a sample service put on the screens: all of them, or those that are named: `npm run resolve -- passage soon`.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { load } from './load.mjs';

const { openChurch } = await load('test/church.ts');
const { Resolver } = await load('src/main/show/Resolver.ts');
const { systemClock } = await load('src/main/base/clock.ts');

const folder = mkdtempSync(join(tmpdir(), 'orvella-slides-'));
const church = await openChurch(folder, systemClock);
const resolver = new Resolver({ ...church, templateFor: (/** @type {string} */ kind) => church.settings.get(`templates.${kind}`) });
const named = process.argv.slice(2);

for (const item of church.services.items('sunday')) {
  if (named.length > 0 && !named.includes(item.id)) continue;
  const { title, subtitle, slides, audio } = await resolver.resolve(item);
  console.log(`\n${item.id}: ${title} (${subtitle})${audio ? `  ♪ ${audio.title}` : ''}`);
  for (const { key, label, text, notes, layers } of slides) {
    console.log(`  ${key}  "${label}"  ${text.replaceAll('\n', ' / ')}${notes ? `  [${notes}]` : ''}`);
    for (const [layer, content] of Object.entries(layers)) console.log(`      ${layer.padEnd(11)}${written(content)}`);
  }
}
church.close();
rmSync(folder, { recursive: true });

/** @param {{ kind: string, slide?: { elements: { id: string, type: string, text?: string }[] } } | null} content */
function written(content) {
  if (!content) return 'cleared';
  const { kind, slide, ...rest } = content;
  if (!slide) return `${kind} ${JSON.stringify(rest)}`;
  return `slide ${slide.elements.map(({ id, type, text }) => `${id}: ${text === undefined ? type : JSON.stringify(text)}`).join(', ')}`;
}
