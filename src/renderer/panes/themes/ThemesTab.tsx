/*
 * Shows the library's themes as cards, below the buttons that begin a new theme or template and
 * the choices of a theme for each template kind. The themes come from the studio's store and go to
 * both `TemplateChoices` and the cards. The operator's rights decide whether the buttons for new
 * ones work and what reason a card gives against deleting.
 */
import { TEMPLATE_KINDS } from '../../../shared/library/templates.ts';
import { KIND_NAMES } from '../../kit/design/templateNames.ts';
import { useRoving } from '../../kit/lists/useRoving.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';
import { useCan } from '../../kit/rights.ts';
import { actOk, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { TemplateChoices } from './TemplateChoices.tsx';
import { ThemeCard } from './ThemeCard.tsx';
import styles from './ThemesTab.module.css';

/** The looks of the library: themes for whole slides, and templates for lower thirds. */
export function ThemesTab() {
  const t = useT();
  // Until the state is there, the tab is drawn with an empty list.
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  // Cards get their focus props by their place in `themes`, so the count given here must be that
  // of the same list.
  const roving = useRoving(themes.length, null, 'grid');
  const mayCreate = useCan('library.create', 'theme');
  const mayDelete = useCan('library.delete', 'theme');

  // The button that was pressed is no longer drawn once its card is the default, so the focus
  // needs a new place. If the call fails, the focus is left alone.
  async function makeDefault(id: string) {
    // It stands first from then on.
    if (await actOk(() => orv.themes.setDefault(id))) roving.focusItem(0);
  }

  return (
    <div className={`scroll ${styles.tab}`}>
      <div className={styles.line}>
        <p className={`hint ${styles.intro}`}>{t('themesPane.intro')}</p>
        <button
          type="button"
          className="button"
          {...openingButton(t, { kind: 'theme', themeId: null }, mayCreate.why)}
          disabled={!mayCreate.ok}
        >
          <Icon name="plus" />
          {t('themesPane.newTheme')}
        </button>
      </div>
      <fieldset className={styles.line} aria-label={t('themesPane.newLowerThird')}>
        <span className="hint">{t('themesPane.newLowerThird')}</span>
        {TEMPLATE_KINDS.map((templateKind) => (
          <button
            key={templateKind}
            type="button"
            className="button"
            {...openingButton(t, { kind: 'template', themeId: null, templateKind }, mayCreate.why)}
            disabled={!mayCreate.ok}
          >
            <Icon name="plus" />
            {t(KIND_NAMES[templateKind])}
          </button>
        ))}
      </fieldset>
      <TemplateChoices themes={themes} />
      <ul ref={roving.ref} className={styles.cards} aria-label={t('themesPane.list')} onKeyDown={roving.onKeyDown}>
        {themes.map((theme, index) => (
          <ThemeCard key={theme.id} t={t} theme={theme} deleteBlocked={mayDelete.why} onMakeDefault={makeDefault} {...roving.item(index)} />
        ))}
      </ul>
    </div>
  );
}
