import { IPC, type Messages } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { mainT, sayError } from '../../i18n/said.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { cleanVideoState, OUTPUT_KEYS } from '../../shared/outputs/pageReports.ts';
import { LAYER_IDS } from '../../shared/show/layers.ts';
import { channelOf, soundOutput } from './outputPages.ts';
import type { Parts } from './parts.ts';

type OutputMessages = Extract<keyof Messages, `orv:output:${string}`>;
type Takes = { [C in OutputMessages]: (from: Page, ...args: unknown[]) => void };

const MAX_SOURCE = 600;

/** What output pages tell. Nobody else is heard, and what makes no sense is dropped. */
export function outputMessages(parts: Parts): Takes {
  const { outputWindows, outputs, library, layers, act, audioLevels, log } = parts;
  const outputOf = ({ id }: Page) => outputs.get(outputWindows.outputIdFor(id) ?? '');
  /** Nobody hears or touches a copy that only draws. */
  const seenOutputOf = (page: Page) => (outputWindows.isFeed(page.id) ? null : outputOf(page));

  return {
    [IPC.outputReady]: ({ id }) => outputWindows.rendererReady(id),
    [IPC.outputBeat]: ({ id }, video) => outputWindows.rendererBeat(id, cleanVideoState(video)),
    [IPC.outputPause]: ({ id }, ms) => {
      if (isNumber(ms)) outputWindows.rendererPause(id, ms);
    },
    [IPC.outputStats]: ({ id }, stats) => {
      const { fps, frameMs } = partOf(stats);
      if (isNumber(fps) && isNumber(frameMs)) outputWindows.recordStats(id, { fps, frameMs });
    },
    [IPC.outputLevel]: (page, source, level) => {
      if (typeof source !== 'string' || source.length > MAX_SOURCE || !isNumber(level)) return;
      if (seenOutputOf(page)?.id === soundOutput(parts)) audioLevels.hear(source, level);
    },
    [IPC.outputEscape]: (page) => {
      const output = seenOutputOf(page);
      if (output?.mode === 'fullscreen') library.updateOutput(output.id, { mode: 'window' });
    },
    [IPC.outputKey]: (page, pressed) => {
      const key = OUTPUT_KEYS.find((known) => known === pressed);
      if (!key || !seenOutputOf(page)) return;
      act('output', key).catch((error) => log.warn(`Clicker ${key}: ${sayError(error, mainT())}`));
    },
    [IPC.outputMediaEnded]: (page, layer, url) => {
      const id = LAYER_IDS.find((known) => known === layer);
      const output = outputOf(page);
      if (id && typeof url === 'string' && output) (channelOf(parts, output) ?? layers).endFilm(id, url);
    },
  };
}

const isNumber = (value: unknown): value is number => Number.isFinite(value);
