import { join } from 'node:path';
import { mainT } from '../../i18n/said.ts';
import type { Finding } from '../../shared/listening/findings.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { screenFindings, withoutWeakParaphrases } from '../detection/detectVerses.ts';
import type { SpeechText } from '../detection/VerseFinder.ts';
import { VerseService } from '../detection/VerseService.ts';
import { rerankVerses, type VerseCandidate } from '../listening/claude/rerankVerses.ts';
import { cloudClaude } from './claude.ts';
import type { Parts } from './parts.ts';
import { forkWorker } from './thread.ts';

/** The studio opens first. */
const VERSES_AFTER_MS = 1000;

/** Among which the language model looks for the one that was meant. */
const CANDIDATES = 8;
/** Their wording is as old as what most people know by heart, and always here. */
const WORDING = 'KJV';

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

/** The verses in a text. One that it only paraphrases may be another one: the language model is asked, while the operator wants its help. */
export async function detectVerses(parts: Parts, text: string, heard: SpeechText): Promise<Finding[]> {
  const { out, unsure } = screenFindings(await parts.verses.detect(text, heard));
  if (!unsure || !heard.final || !cloudClaude(parts)) return withoutWeakParaphrases(out);
  return out.map((finding) => (finding === unsure ? { ...finding, doubtful: true } : finding));
}

/** Without an answer it stays as it was found. */
export async function settleVerse(parts: Parts, { doubtful: _, ...found }: Finding): Promise<Finding | null> {
  try {
    const meant = await rerankVerses(parts.claude, found.heard, await candidates(parts, found.heard));
    if (!meant) return found;
    const { ref, confidence } = meant;
    return ref && { ...found, ref, confidence: Math.max(found.confidence, confidence), by: 'claude' };
  } catch (error) {
    parts.log.warn(`A verse could not be settled: ${reasonOf(error)}`);
    return found;
  }
}

async function candidates({ verses, bibles }: Parts, heard: string): Promise<VerseCandidate[]> {
  const hits = await verses.search(heard, CANDIDATES);
  return Promise.all(
    hits.map(async ({ ref: verse }) => {
      const ref = { start: verse, end: verse };
      const { reference, verses: found } = await bibles.passage(WORDING, ref);
      return { ref, reference, text: found.map(({ text }) => text).join(' ') };
    }),
  );
}
