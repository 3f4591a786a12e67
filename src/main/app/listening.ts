import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { Answers } from '../../bridge/calls.ts';
import { IPC, type Messages } from '../../bridge/channels.ts';
import type { ListeningState } from '../../bridge/state/listening.ts';
import type { Slices } from '../../bridge/state.ts';
import type { Page } from '../../desktop/desktop.ts';
import { failure } from '../../i18n/said.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { cleanMicState, MIC_SOURCES } from '../../shared/listening/microphone.ts';
import type { EngineStatus } from '../../shared/listening/status.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import { startsWithCorrection } from '../detection/corrections.ts';
import { saysNumbers } from '../detection/tokens.ts';
import type { AiEngineNeeds } from '../listening/AiEngine.ts';
import { translationFor } from '../listening/sermon/namedVersion.ts';
import { translateCaption } from './claude.ts';
import { cloudListeners } from './cloudSpeech.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';
import { showHeard } from './showHeard.ts';
import { speechModelsState } from './speech.ts';
import { detectVerses, settleVerse } from './verses.ts';
import { worshipNeeds } from './worship.ts';

export function aiEngineNeeds(parts: Parts): AiEngineNeeds {
  const { clock, log, settings, speech, bibles, show, outputWindows, apiServer, publish } = parts;
  const live = () => show.state().live?.item.item;
  return {
    clock,
    log,
    settings,
    whisper: speech,
    detectVerses: (text, heard) => detectVerses(parts, text, heard),
    settleVerse: (finding) => settleVerse(parts, finding),
    detectKeyPoint: async (text) => parts.keyPoints.hear(text),
    translate: (line) => translateCaption(parts, line),
    keys: () => ownKeys(parts),
    hosted: () => hosted(parts),
    cloudListener: cloudListeners(parts),
    startsWithCorrection,
    saysNumbers,
    passage: async (ref, translationId = settings.get('bible.translation')) => {
      const { reference, verses: found } = await bibles.passage(translationId, ref);
      const translation = bibles.label(translationId);
      if (found.length === 0) throw failure('describe.passageNotIn', { reference, abbr: translation });
      return { reference, text: found.map((verse) => verse.text).join(' '), translation, translationId };
    },
    versionHere: (version) => translationFor(version, bibles.translations())?.id ?? null,
    showVerse: (ref, to, translationId, by) => showHeard(show, { draft: verseDraft(parts, ref, translationId) }, 0, to, by),
    showKeyPoint: (text) => parts.layers.set('lowerThird', { kind: 'text', text }),
    liveRef: () => passageOf(live()),
    previewRef: () => {
      if (show.previewWaits) return 'other';
      const item = show.state().preview?.item.item;
      return item ? (passageOf(item) ?? 'other') : null;
    },
    ...worshipNeeds(parts),
    onCaption: (line) => {
      outputWindows.sendCaption(line);
      apiServer.sendCaption(line);
    },
    onChange: () => publish('ai', 'suggestions'),
  };
}

/** To be called when the church's own key or its sign-in is another one, or readable by now. */
export function deepgramKeyChanged({ ai, publish }: Parts): void {
  ai.cloudKeyChanged();
  publish('ai');
}

function ownKeys({ keys }: Parts): EngineStatus['keys'] {
  const { anthropic, deepgram } = keys.status();
  return { anthropic: anthropic !== 'none', deepgram: deepgram !== 'none' };
}

/** A key of its own goes first, also one that is refused. */
function hosted(parts: Parts): EngineStatus['hosted'] {
  const { anthropic, deepgram } = ownKeys(parts);
  const offers = parts.hostedAi.offers();
  return { claude: offers && !anthropic, listen: offers && !deepgram };
}

const passageOf = (item: ItemDraft | undefined): PassageRef | null => (item?.type === 'scripture' ? item.passage : null);

/** A passage as the operator's settings want heard verses to be shown. */
function verseDraft({ settings, themes }: Parts, passage: PassageRef, translation: string): ItemDraft {
  const second = settings.get('bible.secondTranslation');
  const themeId = settings.get('ai.verseThemeId');
  return {
    type: 'scripture',
    passage,
    translation,
    secondTranslation: second === translation ? null : second,
    themeId: themeId !== null && themes.get(themeId) ? themeId : null,
    advanceEverySec: null,
  };
}

type Listening = Pick<
  AiCalls,
  Exclude<keyof AiCalls, `ai.${string}Model${string}` | 'ai.cleanLyrics' | 'ai.translateSong' | 'ai.notesToSlides'>
>;

export const listeningAnswers = (parts: Parts): Answers<Listening> => ({
  'ai.take': (id, to) => parts.ai.take(givenText(id), to === 'preview' ? to : 'live'),
  'ai.dismiss': (id) => parts.ai.dismiss(givenText(id)),
  'ai.clear': () => parts.ai.clear(),
  'ai.version': (id, translation) => parts.ai.version(givenText(id), givenText(translation)),
  'ai.forgetVersion': () => parts.ai.forgetVersion(),
  'ai.recent': () => parts.ai.recent(),
  'ai.pause': (on) => parts.ai.pause(on === true),
  'ai.hold': () => parts.ai.hold(),
  'ai.resumeAuto': () => parts.ai.resumeAuto(),
});

type Takes = { [C in Extract<keyof Messages, `orv:ai:${string}`>]: (from: Page, ...args: unknown[]) => void };

/** What the studio tells of its microphones. Nobody else is heard, and what makes no sense is dropped. */
export function microphoneMessages(parts: Parts): Takes {
  const sourceOf = (page: Page, given: unknown) =>
    page.id === parts.studio?.page.id ? MIC_SOURCES.find((known) => known === given) : undefined;
  return {
    [IPC.aiAudio]: (page, given, chunk, at) => {
      const source = sourceOf(page, given);
      if (source && chunk instanceof Float32Array && typeof at === 'number') parts.ai.audio(source, chunk, at);
    },
    [IPC.aiMic]: (page, given, state) => {
      const source = sourceOf(page, given);
      if (!source || typeof state !== 'object' || state === null) return;
      const mic = cleanMicState(state);
      parts.microphones[source] = mic;
      if (!mic.ok) parts.log.warn(`Microphone (${source}): ${mic.error ?? 'does not work'}`);
      parts.publish('ai');
    },
  };
}

export const listeningState = (parts: Parts): Slices<ListeningState> => ({
  ai: () => {
    const { ai, verses, microphones } = parts;
    return {
      ...ai.get(),
      versesError: verses.error,
      mics: { ...microphones },
      ...speechModelsState(parts),
    };
  },
  suggestions: () => parts.ai.list(),
});
