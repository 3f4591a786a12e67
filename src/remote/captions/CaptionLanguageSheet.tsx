/*
 * Offers the languages in which captions can be read, with the current one marked and focused. A
 * tap only reports the choice: the sheet stays until its owner takes it away, as `CaptionsView`
 * does.
 */
import { useEffect } from 'react';
import { CAPTION_LANGUAGE_NAMES } from '../../shared/listening/captions.ts';
import type { ReadingLanguage } from '../../shared/remote/remoteMessages.ts';
import { captionDirection } from '../kit/captions.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import { Sheet } from '../kit/Sheet.tsx';
import { useT } from '../texts/remoteT.ts';
import styles from './CaptionLanguageSheet.module.css';

interface Given {
  language: ReadingLanguage;
  /**
   * Shown in this order, and used as React keys, so no language may occur twice.
   */
  choices: readonly ReadingLanguage[];
  /**
   * Also called for the language that is already chosen.
   */
  onChoose(language: ReadingLanguage): void;
  onClose(): void;
}

export function CaptionLanguageSheet({ language, choices, onChoose, onClose }: Given) {
  const t = useT();
  // Listens on the window, so Escape works wherever the focus is. An `onClose` that is new at each
  // render makes the effect swap its listener, and the cleanup keeps old ones from piling up.
  useEffect(() => {
    const leave = ({ key }: KeyboardEvent) => key === 'Escape' && onClose();
    window.addEventListener('keydown', leave);
    return () => window.removeEventListener('keydown', leave);
  }, [onClose]);

  return (
    <Sheet title={t('captions.language')} onClose={onClose}>
      <p className="quiet">{t('captions.languageHint')}</p>
      <div className={styles.choices} role="radiogroup" aria-label={t('captions.language')}>
        {choices.map((choice) => (
          // biome-ignore lint/a11y/useSemanticElements: a choice closes the sheet, which must wait for a tap and not for an arrow key
          <button
            key={choice}
            type="button"
            role="radio"
            aria-checked={choice === language}
            // biome-ignore lint/a11y/noAutofocus: the keyboard begins at what is chosen
            autoFocus={choice === language}
            lang={choice}
            dir={captionDirection(choice)}
            className={`button large ${styles.choice}`}
            onClick={() => onChoose(choice)}
          >
            <span>{CAPTION_LANGUAGE_NAMES[choice]}</span>
            {choice === language && <RemoteIcon name="check" />}
          </button>
        ))}
      </div>
    </Sheet>
  );
}
