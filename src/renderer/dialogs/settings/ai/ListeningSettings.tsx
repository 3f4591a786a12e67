/*
 * Holds the main switch for listening, the sermon microphone and the speech model, with a report
 * of how listening goes at the end. The choices come from the settings, while the offer of a model
 * and the report come from the AI part of the same studio state. Choices are written as settings
 * and nothing is started from here directly; the report changes when the state does.
 */
import type { Translator } from '../../../../i18n/translator.ts';
import { COMMANDS } from '../../../../shared/app/commands.ts';
import type { Settings } from '../../../../shared/library/settings.ts';
import type { AiStatus } from '../../../../shared/listening/status.ts';
import { Check } from '../../../kit/fields/Check.tsx';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { FieldRow } from '../../../kit/fields/FieldRow.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { parts } from '../../../kit/texts.ts';
import { useT } from '../../../kit/useT.ts';
import { troubleOf } from '../../../live/listening/listeningWords.ts';
import { Section } from '../Section.tsx';
import { MicrophoneChoice } from './MicrophoneChoice.tsx';
import { ModelOffer } from './ModelOffer.tsx';

/**
 * These are the values of the setting, not names of models. The name of the model in use appears
 * in the status line below the fields.
 */
const MODELS = [
  { value: 'auto', text: 'ai.modelAuto' },
  { value: 'accurate', text: 'ai.modelAccurate' },
  { value: 'fast', text: 'ai.modelFast' },
] as const satisfies readonly { value: Settings['ai.model']; text: string }[];

export function ListeningSettings() {
  const t = useT();
  // Until there is a state, the switch shows as off and the model as 'auto'. These are fallbacks
  // for display and are not stored.
  const on = useStudio(({ state }) => state?.settings['ai.listen']) ?? false;
  const model = useStudio(({ state }) => state?.settings['ai.model']) ?? 'auto';
  // Without an offer its box is left out altogether.
  const offer = useStudio(({ state }) => state?.ai.modelOffer);
  return (
    <Section
      title={t('ai.listening')}
      hint={t('ai.listeningIntro')}
      action={
        <Check aria-label={t('ai.listeningOn')} checked={on} onChange={(next) => act(() => orv.settings.set('ai.listen', next))}>
          {t('ai.on')} <span className="hint">{t('ai.shortcut', { key: COMMANDS.listening.keys[0] })}</span>
        </Check>
      }
    >
      {offer && <ModelOffer offer={offer} />}
      <FieldRow label={t('ai.microphone')}>
        <MicrophoneChoice label={t('ai.sermonMic')} setting="ai.micDeviceId" />
      </FieldRow>
      <FieldRow label={t('ai.speechModel')}>
        <Choice
          label={t('ai.speechModel')}
          value={model}
          options={MODELS.map(({ value, text }) => ({ value, text: t(text) }))}
          onChoose={(value) => act(() => orv.settings.set('ai.model', value))}
        />
      </FieldRow>
      <Status />
    </Section>
  );
}

/**
 * Up to three lines: what is going on, then the trouble with listening, then the trouble with
 * verses. The last two are independent, so both can stand there at once.
 */
function Status() {
  const t = useT();
  // Without a state this is null, and the paragraph stays empty.
  const words = useStudio(({ state }) => state && statusText(state.ai, t));
  const trouble = useStudio(({ state }) => state && troubleOf(state.ai));
  const versesError = useStudio(({ state }) => state?.ai.versesError);
  return (
    <>
      <p className="hint">{words}</p>
      {trouble && <p className="trouble">{trouble}</p>}
      {versesError && <p className="trouble">{versesError}</p>}
    </>
  );
}

/** "Listening with base.en · 310 ms per piece of speech · Pulpit" */
function statusText({ listening, engine, model, lastLatencyMs, mics: { sermon } }: AiStatus, t: Translator): string {
  // Deepgram is named as such, whatever model is reported; another engine goes by its model, or by
  // a general word when that is null. The delay is rounded, so 309.6 reads as 310, and it is
  // compared with null so that a delay of 0 still shows. When nothing is listening the delay is
  // dropped, but a sermon microphone that is ok is still named.
  const name = engine === 'deepgram' ? t('ai.deepgramCloud') : (model ?? t('ai.theSpeechModel'));
  return parts(
    listening ? t('ai.listeningWith', { engine: name }) : t('ai.notListening'),
    listening && lastLatencyMs !== null && t('ai.latency', { ms: Math.round(lastLatencyMs) }),
    sermon?.ok && sermon.label,
  );
}
