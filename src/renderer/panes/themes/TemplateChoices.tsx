/*
 * Draws one labelled choice for each template kind, in which the operator picks a theme or the
 * default one. The current choice is read from the settings in the studio's store and the options
 * come from the themes handed in. A pick is written through `orv.settings.set` and not kept here.
 */
import { TEMPLATE_KINDS } from '../../../shared/library/templates.ts';
import type { Theme } from '../../../shared/library/themes.ts';
import { USES } from '../../kit/design/templateNames.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { useCan } from '../../kit/rights.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ThemesTab.module.css';

/** What verses, songs and quotations look like that have no theme of their own. */
export function TemplateChoices({ themes }: { themes: readonly Theme[] }) {
  const t = useT();
  const settings = useStudio(({ state }) => state?.settings);
  const mayEdit = useCan('library.edit', 'setting');
  if (!settings) return null;

  const options = [
    { value: null, text: t('themesPane.defaultTheme') },
    ...themes.map(({ id, name }) => ({ value: id, text: name, named: true })),
  ];
  return (
    <fieldset className={styles.uses} aria-label={t('themesPane.choices')} disabled={!mayEdit.ok} title={mayEdit.why}>
      {TEMPLATE_KINDS.map((kind) => {
        // An id that no theme in the list has is shown as null, the default theme. The setting
        // itself stays as it is until the operator chooses.
        const chosen = settings[`templates.${kind}`];
        return (
          <Labelled key={kind} label={t(USES[kind])}>
            <Choice
              value={themes.some(({ id }) => id === chosen) ? chosen : null}
              options={options}
              onChoose={(id) => act(() => orv.settings.set(`templates.${kind}`, id))}
            />
          </Labelled>
        );
      })}
    </fieldset>
  );
}
