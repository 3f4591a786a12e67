/*
 * Edits the two texts of a theme, the main words and the footer, each through its own StyleFields.
 * The changed fields that come from there are wrapped into a function that merges them into the
 * right part of the theme, so the rest stays as it is. The footer also has a choice of when it
 * shows, and its style controls are hidden while it never does.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { ThemeDef } from '../../../shared/library/themes.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { useT } from '../../kit/useT.ts';
import { StyleFields } from './StyleFields.tsx';
import styles from './ThemeEditor.module.css';

const SHOWN: readonly { value: ThemeDef['footer']['show']; text: PlainKey }[] = [
  { value: 'none', text: 'themeEditor.showNever' },
  { value: 'first', text: 'themeEditor.showFirst' },
  { value: 'all', text: 'themeEditor.showAll' },
];

export interface ThemeFieldsProps {
  theme: ThemeDef;
  /**
   * Takes a function instead of a finished theme, so that two edits before the next render build
   * on each other. A React state setter fits here directly.
   */
  onChange: (edit: (theme: ThemeDef) => ThemeDef) => void;
}

/** How the words look, and the line under them that says where they are from. */
export function WordFields({ theme: { text, footer }, onChange }: ThemeFieldsProps) {
  const t = useT();
  // Serves both the choice of when the footer shows and its style, as both lie side by side in
  // theme.footer.
  const changeFooter = (changes: Partial<ThemeDef['footer']>) => onChange((now) => ({ ...now, footer: { ...now.footer, ...changes } }));
  return (
    <>
      <fieldset className={styles.fields} aria-label={t('themeEditor.text')}>
        <h3>{t('themeEditor.text')}</h3>
        <StyleFields style={text} onChange={(changes) => onChange((now) => ({ ...now, text: { ...now.text, ...changes } }))} />
      </fieldset>
      <fieldset className={styles.fields} aria-label={t('themeEditor.footer')}>
        <h3>{t('themeEditor.footer')}</h3>
        <FieldRow label={t('themeEditor.show')}>
          <Choice
            label={t('themeEditor.footerShows')}
            value={footer.show}
            options={SHOWN.map(({ value, text: key }) => ({ value, text: t(key) }))}
            onChoose={(show) => changeFooter({ show })}
          />
        </FieldRow>
        {footer.show !== 'none' && <StyleFields footer style={footer} onChange={changeFooter} />}
      </fieldset>
    </>
  );
}
