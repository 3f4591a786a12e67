import { randomBytes } from 'node:crypto';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { monitorEventLoopDelay } from 'node:perf_hooks';
import { fileURLToPath } from 'node:url';
import PptxGenJS from 'pptxgenjs';
import { importPresentations } from '../src/main/app/importPresentations.ts';
import { systemClock } from '../src/main/base/clock.ts';
import { readZip } from '../src/main/base/readZip.ts';
import { History } from '../src/main/library/edits/History.ts';
import { presentationEdits } from '../src/main/library/edits/presentationEdits.ts';
import { MediaRepo } from '../src/main/library/media/MediaRepo.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { PresentationsRepo } from '../src/main/library/records/PresentationsRepo.ts';
import { once } from './compare.ts';

const SLIDES = 100;
const PICTURE_BYTES = 500_000;

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const file = join(folder, 'deck.pptx');
await writeDeck();

const { db } = openDatabase(join(folder, 'orvella.db'));
const media = new MediaRepo({ db, folder: join(folder, 'media'), clock: systemClock, onFilesMoved() {} });
const library = presentationEdits({
  history: new History({ db, onChange: () => {} }),
  presentations: new PresentationsRepo(db),
  media,
});
const application = fileURLToPath(new URL('..', import.meta.url));

// The plain way unpacks the file and stores what is in it.
const unpacked = join(folder, 'unpacked');
mkdirSync(unpacked);
let longest = 0;
await once(
  `import ${SLIDES} slides of ${Math.round(statSync(file).size / 1e6)} MB`,
  async () => {
    const loop = monitorEventLoopDelay({ resolution: 1 });
    loop.enable();
    const { ids, warnings } = await importPresentations({ application, media, library }, [file], false);
    loop.disable();
    longest = Math.max(longest, loop.max / 1e6);
    if (ids.length !== 1 || warnings.length > 0) throw new Error(warnings.join('\n'));
  },
  async () => {
    let n = 0;
    for (const content of (await readZip(readFileSync(file), () => true)).values()) writeFileSync(join(unpacked, `${n++}`), content);
  },
);
console.log(`  the main loop waits for ${longest.toFixed(0)} ms at most`);
db.close();
rmSync(folder, { recursive: true });

async function writeDeck() {
  const deck = new PptxGenJS();
  deck.layout = 'LAYOUT_WIDE';
  for (let n = 0; n < SLIDES; n++) {
    const slide = deck.addSlide();
    slide.addImage({ data: `image/png;base64,${randomBytes(PICTURE_BYTES).toString('base64')}`, x: 0, y: 0, w: 13, h: 7 });
    for (let line = 0; line < 10; line++) slide.addText(`Verse ${line}`, { x: 1, y: line * 0.7, w: 8, h: 0.6, bullet: true });
  }
  await deck.writeFile({ fileName: file });
}
