/*
 * Puts the sections about listening, captions, cloud services and following a singer below each
 * other in one settings tab. It hands its child sections no data, so a section can be moved or
 * taken out here without touching the others. The order of the elements is simply the order on the
 * screen.
 */
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { CaptionSettings } from './CaptionSettings.tsx';
import { CloudSettings } from './CloudSettings.tsx';
import { FollowSettings } from './FollowSettings.tsx';
import { ListeningSettings } from './ListeningSettings.tsx';
import { SavedQuotes } from './SavedQuotes.tsx';
import { ServiceKeys } from './ServiceKeys.tsx';
import { SettingCheck } from './SettingCheck.tsx';
import { SpeechModels } from './SpeechModels.tsx';
import { SuggestionSettings } from './SuggestionSettings.tsx';

/** All that the operator can choose about listening. */
export function AiPanel() {
  // Needed just for the one section that is built in place: its four switches take no more than
  // the key of a setting and their words, so they have no component of their own.
  const t = useT();
  return (
    <>
      <ListeningSettings />
      <SpeechModels />
      <SuggestionSettings />
      <Section title={t('ai.listensFor')}>
        <SettingCheck setting="ai.verses" title={t('ai.listenVerses')} hint={t('ai.listenVersesHint')} />
        <SettingCheck setting="ai.scriptureOnly" title={t('suggestions.scriptureOnly')} hint={t('suggestions.scriptureOnlyHint')} />
        <SettingCheck setting="ai.keyPoints" title={t('ai.keyPoints')} hint={t('ai.keyPointsHint')} />
        <SettingCheck setting="ai.quotes" title={t('ai.listenQuotes')} hint={t('ai.listenQuotesHint')} />
      </Section>
      <SavedQuotes />
      <CaptionSettings />
      <CloudSettings />
      <ServiceKeys />
      <FollowSettings />
    </>
  );
}
