/*
 * Switches live captions on and picks the languages they are translated into. The languages can be
 * changed only when a cloud service is ready to translate; otherwise the buttons are disabled,
 * while the stored choice is kept and still shown.
 */
import { CAPTION_LANGUAGE_NAMES, CAPTION_LANGUAGES, type CaptionLanguage } from '../../../../shared/listening/captions.ts';
import { Toggle } from '../../../kit/fields/Toggle.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import styles from './AiPanel.module.css';
import { SettingCheck } from './SettingCheck.tsx';

/**
 * Stands in while there is no state, as one shared array that stays the same from render to
 * render.
 */
const NONE: readonly CaptionLanguage[] = [];

/** The sermon in words, for the screens and for phones. */
export function CaptionSettings() {
  const t = useT();
  const chosen = useStudio(({ state }) => state?.settings['ai.captionLanguages']) ?? NONE;
  // The cloud must be switched on, and then either an own key or the hosted service is enough. A
  // key with the cloud off doesn't count.
  const cloudReady = useStudio(({ state }) => state?.settings['ai.cloud'] && (state.ai.keys.anthropic || state.ai.hosted.claude));
  // Replaces the whole list. With [a, b] stored, switching c on saves [a, b, c], and switching b
  // off saves [a, c].
  const save = (languages: CaptionLanguage[]) => act(() => orv.settings.set('ai.captionLanguages', languages));
  return (
    <Section title={t('ai.captions')}>
      <SettingCheck setting="ai.captions" title={t('ai.liveCaptions')} hint={t('ai.liveCaptionsHint')} />
      <p>{t(cloudReady ? 'ai.translatedFor' : 'ai.translatedForNeedsCloud')}</p>
      <fieldset className={styles.buttons} aria-label={t('ai.captionLanguages')} disabled={!cloudReady}>
        {CAPTION_LANGUAGES.map((code) => (
          <Toggle
            key={code}
            on={chosen.includes(code)}
            onChange={(on) => save(on ? [...chosen, code] : chosen.filter((other) => other !== code))}
          >
            <span lang={code} data-i18n-skip>
              {CAPTION_LANGUAGE_NAMES[code]}
            </span>
          </Toggle>
        ))}
      </fieldset>
    </Section>
  );
}
