import type { Finding, SpokenBefore } from '../../shared/listening/findings.ts';
import { type PassageRef, verseOrder } from '../../shared/scripture/passages.ts';
import { findSpokenReferences } from './findSpokenReferences.ts';
import type { VerseMatcher } from './VerseMatcher.ts';

/** A paraphrase that is less sure may be another verse. */
const RERANK_BELOW = 0.75;
const SHOW_PARAPHRASE = 0.6;
/** Beside a verse that is named, words that are like another one are mostly about the named one. */
const NAMED_QUOTE = 0.9;
const NAMED_PARAPHRASE = 0.8;

export interface DetectContext extends SpokenBefore {
  /** Without one, only verses that are named are found. */
  matcher: Pick<VerseMatcher, 'classify'> | null;
}

/** The verses that a text names, then those that it quotes or paraphrases; each in its order. */
export async function detectVerses(text: string, { matcher, ...before }: DetectContext): Promise<Finding[]> {
  const references = findSpokenReferences(text, before);
  const findings = references.map(({ ref, confidence, start, end, relative, corrects, unsettled }): Finding => {
    const flags = { ...(relative && { relative }), ...(corrects && { corrects }), ...(unsettled && { unsettled }) };
    return { source: 'reference', ref, confidence, heard: text.slice(start, end), end, ...flags };
  });
  if (!matcher) return findings;

  let unnamed = text;
  for (const { start, end } of references) unnamed = unnamed.slice(0, start) + ' '.repeat(end - start) + unnamed.slice(end);
  for (const { kind, ref, confidence, start, end, ambiguous } of await matcher.classify(unnamed)) {
    if (findings.some((finding) => shareVerse(finding.ref, ref))) continue;
    findings.push({ source: kind, ref, confidence, heard: text.slice(start, end), end, ...(ambiguous && { ambiguous }) });
  }
  return findings;
}

const shareVerse = (a: PassageRef, b: PassageRef): boolean =>
  verseOrder(a.start) <= verseOrder(b.end) && verseOrder(b.start) <= verseOrder(a.end);

/** Without the likenesses that mean nothing beside a named verse. `unsure` is the paraphrase that a language model may settle. */
export function screenFindings(findings: readonly Finding[]): { out: Finding[]; unsure: Finding | null } {
  const isNamed = findings.some(({ source }) => source === 'reference');
  const least = { reference: 0, quote: isNamed ? NAMED_QUOTE : 0, paraphrase: isNamed ? NAMED_PARAPHRASE : 0 };
  const out = findings
    .filter(({ source, confidence }) => confidence >= least[source])
    .map((finding): Finding => ({ ...finding, by: finding.source === 'reference' ? 'rules' : 'embeddings' }));
  const unsure = out.find(({ source, confidence }) => source === 'paraphrase' && confidence < RERANK_BELOW) ?? null;
  return { out, unsure };
}

export const withoutWeakParaphrases = (findings: readonly Finding[]): Finding[] =>
  findings.filter(({ source, confidence }) => source !== 'paraphrase' || confidence >= SHOW_PARAPHRASE);
