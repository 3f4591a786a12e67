import type { CaptionLanguage, CaptionLine } from '../../shared/listening/captions.ts';
import type { Claude } from '../base/claude.ts';
import { anthropic, platform } from '../base/serviceAddresses.ts';
import type { CaptionTranslatorNeeds } from '../listening/claude/CaptionTranslator.ts';
import type { ClaudeClientNeeds } from '../listening/claude/ClaudeClient.ts';
import type { HostedAiNeeds } from '../listening/HostedAi.ts';
import { churchToken } from './cloud.ts';
import type { Parts } from './parts.ts';

export const hostedAiNeeds = ({ clock, environment }: Parts): HostedAiNeeds => ({
  clock,
  address: platform(environment),
  token: churchToken,
});

export const claudeClientNeeds = ({ clock, log, environment, keys, hostedAi }: Parts): ClaudeClientNeeds => ({
  clock,
  log,
  address: anthropic(environment),
  key: keys.get('anthropic'),
  hosted: hostedAi,
});

/** To be called when the church's own key or its sign-in is another one, or readable by now. */
export function claudeKeyChanged({ claude, keys, showFeed, publish }: Parts): void {
  claude.setKey(keys.get('anthropic'));
  publish('ai');
  // Phones are offered captions in other languages only while somebody translates them.
  showFeed.changed();
}

/** A church with a key of its own pays for each request, and those for captions are too many to be logged one by one. */
export function logClaudeUse({ claude, log }: Parts): void {
  const { requests, failures, inputTokens, outputTokens } = claude.usage;
  if (requests === 0) return;
  log.info(`Claude in all: requests ${requests}, failures ${failures}, tokens ${inputTokens} in / ${outputTokens} out`);
}

/** The language model, while the operator wants its help and it can be asked. */
export const cloudClaude = ({ settings, claude }: Parts): Claude | null => (settings.get('ai.cloud') && claude.available() ? claude : null);

export const captionTranslatorNeeds = (parts: Parts): CaptionTranslatorNeeds => ({
  clock: parts.clock,
  log: parts.log,
  claude: parts.claude,
  onTranslated: (id, translations) => parts.ai.translated(id, translations),
});

/** What phones are offered beside English. */
export const captionLanguages = ({ settings, claude }: Parts): CaptionLanguage[] =>
  settings.get('ai.cloud') && claude.configured ? settings.get('ai.captionLanguages') : [];

/** Only into languages in which somebody reads it. */
export function translateCaption(parts: Parts, line: CaptionLine): void {
  if (!cloudClaude(parts)) return;
  const read = parts.apiServer.captionListeners();
  parts.captionTranslator.push(
    line,
    captionLanguages(parts).filter((language) => read.has(language)),
  );
}
