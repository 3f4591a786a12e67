/*
 * Lets the user choose the language of the phone's texts, or follow the phone itself. The choice
 * is not kept here: `chooseLanguage` stores it and tells its readers, and the hooks then render
 * this again in the new language.
 */
import { useId } from 'react';
import { LOCALE_NAMES, LOCALES, resolveLocale } from '../../i18n/locales.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import styles from './LanguagePicker.module.css';
import { chooseLanguage, phoneLanguages, useLanguageChoice, useT } from './remoteT.ts';

/** `compact` has a sign in place of its words. */
export function LanguagePicker({ variant }: { variant: 'compact' | 'row' }) {
  const t = useT();
  const choice = useLanguageChoice();
  const isCompact = variant === 'compact';
  // Ties the visible label to the select in the row. The compact variant renders no label, so
  // there the select carries an `aria-label`.
  const id = useId();
  // Both variants share this select. A value found in no locale, such as `system` itself, is
  // chosen as `system`.
  const choices = (
    <select
      id={id}
      value={choice}
      onChange={({ target }) => chooseLanguage(LOCALES.find((locale) => locale === target.value) ?? 'system')}
      {...(isCompact && { 'aria-label': t('language.label') })}
    >
      <option value="system">{t('language.system', { name: LOCALE_NAMES[resolveLocale('system', phoneLanguages())] })}</option>
      {LOCALES.map((locale) => (
        <option key={locale} value={locale} lang={locale}>
          {LOCALE_NAMES[locale]}
        </option>
      ))}
    </select>
  );

  if (isCompact) {
    return (
      <div className={styles.compact}>
        <RemoteIcon name="language" />
        {choices}
      </div>
    );
  }
  return (
    <div>
      <div className="field">
        <label htmlFor={id}>{t('language.label')}</label>
        {choices}
      </div>
      <p className={`quiet ${styles.hint}`}>{t('language.hint')}</p>
    </div>
  );
}
