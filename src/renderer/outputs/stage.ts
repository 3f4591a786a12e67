import { describeError, onceAMinute } from '../../bridge/pageErrors.ts';
import { appTranslator } from '../../i18n/appTranslator.ts';
import type { StageFeed } from '../../shared/outputs/stageFeed.ts';
import { addFonts } from '../drawing/fonts.ts';
import { PSEUDO_LOCALE } from '../drawing/pseudoLocale.ts';
import { StageView } from '../drawing/StageView.ts';
import { type StageWords, stageWords } from '../drawing/stageContent.ts';
import { listenForClickers } from './listenForClickers.ts';
import { nextFrame } from './nextFrame.ts';

declare global {
  /** Set by hand to see what a stage does that cannot be drawn. */
  var orvellaCheckStageError: unknown;
}

const BEAT_MS = 250;
const TICK_MS = 250;
const FONTS_MS = 1500;
/** Two clocks that differ by less are one: the feed was only late. */
const LATE_MS = 1000;

const root = document.documentElement;
const logError = onceAMinute(orvOutput.logError);
listenForClickers(orvOutput);
addFonts();

const view = new StageView();
document.body.append(view.element);
document.fonts.addEventListener('loadingdone', () => view.fit());

let feed: StageFeed | null = null;
let words: StageWords = stageWords(appTranslator('en', PSEUDO_LOCALE));
/** From this page's clock to the one that runs the show. */
let offsetMs = Number.NEGATIVE_INFINITY;
let failed = false;

orvOutput.onStage(take);
orvOutput.getStage().then(take, (problem) => logError(`Could not get the stage: ${problem}`));
setInterval(async () => {
  // A page that lives while its picture stands still is dead for the band. Hidden pages draw nothing.
  if (!document.hidden) await new Promise(requestAnimationFrame);
  orvOutput.beat();
}, BEAT_MS);

function take(latest: StageFeed): void {
  const isFirst = feed === null;
  feed = latest;
  failed = false;
  const offset = latest.state.now - Date.now();
  offsetMs = Math.abs(offset - offsetMs) < LATE_MS ? Math.max(offset, offsetMs) : offset;
  if (words.locale !== latest.locale) words = stageWords(appTranslator(latest.locale, PSEUDO_LOCALE));
  root.lang = latest.locale;
  draw(latest);
  if (!isFirst) return;
  void showFirst();
  tick();
}

/** On the whole seconds of the show's clock too, so that its countdowns change together on all screens. */
function tick(): void {
  setTimeout(
    () => {
      if (feed && !failed) draw(feed);
      tick();
    },
    TICK_MS - (now() % TICK_MS),
  );
}

const now = (): number => Date.now() + offsetMs;

function draw({ state, layout, clockFormat }: StageFeed): void {
  try {
    if (globalThis.orvellaCheckStageError) throw new Error('The stage failed on purpose (orvellaCheckStageError)');
    view.draw(layout, { state, clockFormat, now: now(), words });
  } catch (problem) {
    failed = true;
    logError(`Stage failed to draw: ${describeError(problem)}`);
    logError(`Stage component stack:${view.drawing ? ` ${view.drawing}` : ' (none)'}`);
  }
  view.element.hidden = failed;
}

async function showFirst(): Promise<void> {
  // Fonts are fetched when a text is laid out that needs them.
  await nextFrame();
  await Promise.race([document.fonts.ready, new Promise((late) => setTimeout(late, FONTS_MS))]);
  await nextFrame();
  root.classList.remove('pending');
  await nextFrame();
  await nextFrame();
  orvOutput.ready();
}
