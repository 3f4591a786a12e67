/*
 * Finds the words that undo shows for a change of a setting. The key picks an entry from a table,
 * except for the theme, where the new value picks it. A switch has a pair of labels and the value
 * chooses between them. The result is a function made by later, so the caller gets the text by
 * calling it.
 */
import type { PlainKey } from '../../i18n/keys.ts';
import { later } from '../../i18n/said.ts';

/** Two labels: switched on, switched off. */
const LABELS = new Map<string, PlainKey | readonly [on: PlainKey, off: PlainKey]>([
  ['production.logoMediaId', 'history.changeLogo'],
  ['clock.format', 'history.changeClockFormat'],
  ['remote.enabled', ['history.remoteOn', 'history.remoteOff']],
  ['remote.port', 'history.changeRemotePort'],
  ['ai.cloud', ['history.cloudOn', 'history.cloudOff']],
  ['ai.model', 'history.changeSpeechModel'],
  ['ai.auto', ['history.autoOn', 'history.autoOff']],
  ['ai.autoThreshold', 'history.changeAutoThreshold'],
  ['ai.keyPoints', ['history.keyPointsOn', 'history.keyPointsOff']],
  ['ai.captions', ['history.captionsOn', 'history.captionsOff']],
  ['ai.captionLanguages', 'history.changeCaptionLanguages'],
  ['ai.follow', ['history.followOn', 'history.followOff']],
  ['broadcast.lowerThirdThemeId', 'history.changeStreamLowerThird'],
  ['templates.scripture', 'history.changeTemplateChoice'],
  ['templates.lyrics', 'history.changeTemplateChoice'],
  ['templates.quotation', 'history.changeTemplateChoice'],
  ['ai.verseThemeId', 'history.changeAiVerseTheme'],
  ['ai.verses', ['history.versesOn', 'history.versesOff']],
  ['ai.quotes', ['history.quotesOn', 'history.quotesOff']],
  ['quotes.saved', 'history.changeSavedQuotes'],
  ['ai.songsFrom', 'history.changeSongsFrom'],
  ['ai.previewSuggestions', ['history.previewSuggestionsOn', 'history.previewSuggestionsOff']],
  ['broadcast.cleanRecording', ['history.cleanRecordingOn', 'history.cleanRecordingOff']],
]);

/**
 * Keyed by unknown so that a value can be looked up before anyone has checked its type.
 */
const THEME_LABELS = new Map<unknown, PlainKey>([
  ['dark', 'history.themeDark'],
  ['light', 'history.themeLight'],
  ['system', 'history.themeSystem'],
]);

/** What undo calls a change of this setting to this value. */
export function settingLabel(key: string, value: unknown): () => string {
  const label = key === 'appearance.theme' ? THEME_LABELS.get(value) : LABELS.get(key);
  // Reached by a key without an entry and by a theme value outside the three; the label then
  // carries the bare key, as in "change automation.schedules".
  if (!label) return later('history.changeSetting', { key });
  if (typeof label === 'string') return later(label);
  // Strictly true picks the first label: 'yes' for remote.enabled takes index 1 and reads "turn
  // off remote control".
  return later(label[value === true ? 0 : 1]);
}
