import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { mediaUrl } from '../src/shared/library/mediaUrl.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import { emptyLayers, type OutputContent } from '../src/shared/show/layers.ts';
import { textSlide } from '../src/shared/show/textSlides.ts';
import { makeFilm } from '../test/makeFilm.ts';
import { openScreens } from '../test/openScreens.ts';
import { type Frame, readFrames } from '../test/rig/readFrames.ts';
import { changesSince, collect, median } from './changes.ts';
import { browserUse } from './processes.ts';

const FULL_HD = { width: 1920, height: 1080 };
const FILM_S = 10;
const FILM_FPS = 30;

/** Does the same with as little as a page can: every message is a new colour, and a film is a film. */
const PLAIN_PAGE = `<!doctype html><meta name="color-scheme" content="dark">
<style>
  body { margin: 0; height: 100vh; background: #000; transition: background 300ms linear }
  video { width: 100vw; height: 100vh }
</style>
<body><script>
  let messages = 0;
  orvOutput.onLayers(({ background }) => {
    document.body.style.background = ['#204060', '#602040'][messages++ % 2];
    if (background?.kind !== 'video') return document.querySelector('video')?.remove();
    const film = Object.assign(document.createElement('video'), { muted: true, autoplay: true, loop: true });
    film.src = 'http://m0.localhost/' + location.pathname.split('/')[1] + '/media/' + background.mediaUrl.split('//')[1];
    document.body.append(film);
  });
  setInterval(() => orvOutput.beat(), 250);
</script>`;

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const film = join(folder, 'film.mp4');
// Every picture differs from the one before it everywhere.
makeFilm(film, `testsrc2=s=1920x1080:r=${FILM_FPS}:d=${FILM_S},hue=H=2*PI*t/${FILM_S}`);
mkdirSync(join(folder, 'outputs'));
writeFileSync(join(folder, 'outputs/index.html'), PLAIN_PAGE);

const ours = await measure();
const plain = await measure(folder);
for (const [what, figure] of Object.entries(ours)) {
  const bare = plain[what] ?? Number.NaN;
  const written = (value: number) => value.toFixed(1).padStart(8);
  console.log(`${what.padEnd(58)}${written(figure)}   plain ${written(bare)}   ratio ${(figure / bare).toFixed(2)}`);
}
rmSync(folder, { recursive: true });

/** On two displays. Without a folder: the program's own pages. */
async function measure(pages?: string): Promise<Record<string, number>> {
  const screens = await openScreens({ sizes: [FULL_HD, FULL_HD], media: () => film, ...(pages !== undefined && { pages }) });
  const outputs = [screens.open(1), screens.open(2)];
  const push = (layers: Parameters<(typeof outputs)[0]['push']>[0]) => {
    for (const output of outputs) output.push(layers);
  };
  const rest = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
  const watching = new AbortController();
  const seen = outputs.map(({ area }) => collect(readFrames(screens.display, area, watching.signal)));
  await rest(3000);

  const waits: number[] = [];
  const fades: number[] = [];
  for (let n = 0; n < 20; n++) {
    const pushedAt = Date.now();
    push({ slide: lyric(n) });
    await rest(700);
    const changes = changesSince(seen[0] ?? [], pushedAt);
    const [first = Number.NaN] = changes;
    waits.push(first - pushedAt);
    fades.push((changes.at(-1) ?? Number.NaN) - first);
  }

  const startedAt = Date.now();
  push({ background: { kind: 'video', mediaUrl: mediaUrl('film', 'film.mp4'), name: 'film', fit: 'cover', loop: true, startedAt } });
  await rest(2000);
  const from = Date.now();
  await rest(8000);
  const [one = [], other = []] = seen.map((frames) => frames.filter(({ at }) => at >= from));
  const shown = changesSince(one, from).length;
  const apart = other.filter((_, n) => n % 20 === 0).map((frame) => Math.abs(frame.at - nearest(one, frame).at));
  watching.abort();

  push({ ...emptyLayers(), slide: lyric(0) });
  await rest(3000);
  const still = browserUse();
  await rest(10_000);
  const idle = browserUse().cpuMs - still.cpuMs;

  for (let n = 0; n < 50; n++) await changeWords(n);
  const before = browserUse().bytes;
  for (let n = 0; n < 500; n++) await changeWords(n);
  const after = browserUse().bytes;
  async function changeWords(n: number) {
    push({ slide: lyric(n) });
    await rest(30);
  }
  await screens.close();

  return {
    'push to first changed pixel, ms (wanted: 150)': median(waits),
    'fade of 300 ms, from first to last change, ms': median(fades),
    'pictures missed of a 1080p film under words, % (5)': 100 * (1 - shown / (8 * FILM_FPS)),
    'two outputs of one film apart, ms (150)': median(apart),
    'idle page with words, % of a core (5)': idle / 100 / outputs.length,
    'memory after 500 more slides, % (100)': (100 * after) / before,
  };
}

function lyric(n: number): OutputContent {
  const words = `Verse ${n}\nStreams of mercy, never ceasing\nCall for songs of loudest praise`;
  return { kind: 'slide', slide: { ...textSlide(DEFAULT_THEME_DEF, words, null), transition: { type: 'fade', durationMs: 300 } } };
}

function nearest(frames: readonly Frame[], { picture }: Frame): Frame {
  const difference = (other: Frame) => {
    let sum = 0;
    for (let i = 0; i < picture.length; i += 31) sum += Math.abs((picture[i] ?? 0) - (other.picture[i] ?? 0));
    return sum;
  };
  return frames.reduce((best, frame) => (difference(frame) < difference(best) ? frame : best));
}
