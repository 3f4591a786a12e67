/*
 * Puts the tools for language and text size above the captions. Language, size and lines belong to
 * the caller, and changes go back to it through `onLanguage` and `onSize`; only whether the
 * language sheet is open is kept here. The tools stay usable while captions are off.
 */
import { useState } from 'react';
import { CAPTION_LANGUAGE_NAMES } from '../../shared/listening/captions.ts';
import { CAPTION_SIZES, captionDirection, stepCaptionSize } from '../kit/captions.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import type { ScreenGiven } from '../screen/ScreenGiven.ts';
import { useT } from '../texts/remoteT.ts';
import { CaptionLanguageSheet } from './CaptionLanguageSheet.tsx';
import { CaptionLines } from './CaptionLines.tsx';
import styles from './CaptionsView.module.css';

/**
 * Both limits come from the list itself, so the buttons stop at its ends even if sizes are added
 * or their order changes.
 */
const SMALLEST = Math.min(...CAPTION_SIZES);
const LARGEST = Math.max(...CAPTION_SIZES);

/** The sermon in the language of whoever holds this phone. */
export function CaptionsView({ on, lines, language, choices, size, onLanguage, onSize }: ScreenGiven['captions']) {
  const t = useT();
  // Lost when this view is taken away, so the sheet is closed when the view comes back.
  const [isChoosing, setChoosing] = useState(false);
  // The language's entry in the shared table of names, used for the label that is read aloud as
  // well as for the visible text.
  const name = CAPTION_LANGUAGE_NAMES[language];

  return (
    <div className={styles.captions}>
      <header className={styles.tools}>
        <button type="button" className="button" aria-label={t('captions.languageButton', { name })} onClick={() => setChoosing(true)}>
          <RemoteIcon name="language" />
          <span lang={language} dir={captionDirection(language)}>
            {name}
          </span>
          <RemoteIcon name="chevron" />
        </button>
        <fieldset aria-label={t('captions.textSize')}>
          <div className={styles.sizes}>
            <button
              type="button"
              className={`button ${styles.smaller}`}
              disabled={size <= SMALLEST}
              aria-label={t('captions.smaller')}
              onClick={() => onSize(stepCaptionSize(size, -1))}
            >
              A
            </button>
            <button
              type="button"
              className={`button ${styles.larger}`}
              disabled={size >= LARGEST}
              aria-label={t('captions.larger')}
              onClick={() => onSize(stepCaptionSize(size, 1))}
            >
              A
            </button>
          </div>
        </fieldset>
      </header>
      {on ? (
        <CaptionLines lines={lines} language={language} size={size} />
      ) : (
        <div className={styles.off} role="status">
          <RemoteIcon name="captions" />
          <h2>{t('captions.off')}</h2>
          <p className="quiet">{t('captions.offHint')}</p>
        </div>
      )}
      {isChoosing && (
        <CaptionLanguageSheet
          language={language}
          choices={choices}
          onClose={() => setChoosing(false)}
          onChoose={(chosen) => {
            // The sheet does not close itself after a choice, so this has to happen for the
            // current language too.
            setChoosing(false);
            // A tap on the language already in use only closes the sheet, and the caller is not
            // asked to change anything.
            if (chosen !== language) onLanguage(chosen);
          }}
        />
      )}
    </div>
  );
}
