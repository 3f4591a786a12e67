/*
 * Keeps the newest two caption lines in a box on the page and hides it after six seconds without
 * another. Lines that arrive live and those fetched at the start go the same way, through `take`.
 */
import type { OrvOutput } from '../../bridge/orvOutput.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';

const LINES = 2;
const QUIET_MS = 6000;

/** The last words of the sermon, over everything but the logo. They go when nothing more is said. */
export function showCaptions({ getCaptions, onCaption, logError }: Pick<OrvOutput, 'getCaptions' | 'onCaption' | 'logError'>): void {
  const box = document.createElement('div');
  box.id = 'captions';
  box.ariaLive = 'polite';
  document.body.append(box);
  let lines: CaptionLine[] = [];
  let quiet = 0;

  function take(line: CaptionLine): void {
    // A line that comes again replaces the one with its id. Sorting keeps the order when a fetched
    // line arrives after a newer one.
    lines = [...lines.filter(({ id }) => id !== line.id), line].sort((one, other) => one.heardAt - other.heardAt).slice(-LINES);
    box.replaceChildren(...lines.map(paragraph));
    box.classList.add('on');
    clearTimeout(quiet);
    quiet = window.setTimeout(() => {
      // The next caption then starts afresh, not below old words.
      lines = [];
      // The words stay while the box fades out.
      box.classList.remove('on');
    }, QUIET_MS);
  }

  // Listening begins before the fetch, so that no line falls between the two.
  onCaption(take);
  getCaptions().then(
    (recent) => {
      for (const line of recent) if (Date.now() - line.heardAt < QUIET_MS) take(line);
    },
    (problem) => logError(`Could not get the captions: ${problem}`),
  );
}

function paragraph({ text, final }: CaptionLine): HTMLElement {
  const line = document.createElement('p');
  line.dir = 'auto';
  line.textContent = text;
  line.classList.toggle('partial', !final);
  return line;
}
