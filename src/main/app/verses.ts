import { join } from 'node:path';
import { mainT } from '../../i18n/said.ts';
import { VerseService } from '../detection/VerseService.ts';
import type { Parts } from './parts.ts';
import { forkWorker } from './thread.ts';

/** The studio opens first. */
const VERSES_AFTER_MS = 1000;

export function startVerses(parts: Parts): VerseService {
  const { application, clock, log, ending, publish } = parts;
  const verses = new VerseService({
    clock,
    log,
    startWorker: () => forkWorker(parts, 'verseMatching', [mainT().locale, join(application, 'resources/ai')]),
    onChange: () => publish('ai'),
  });
  const stopWaiting = clock.after(VERSES_AFTER_MS, () => verses.start());
  ending.join('the matching of verses', () => {
    stopWaiting();
    verses.stop();
  });
  return verses;
}
