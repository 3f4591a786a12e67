/*
 * Sets the translation of a scripture item and an optional second one beside it, from the Bibles
 * in the studio state. The second may not equal the first: its list leaves the first out, and
 * `choose` clears it when the first changes to the same.
 */
import { Choice } from '../kit/fields/Choice.tsx';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { bibleLabel } from '../panes/scripture/translations.ts';
import type { ItemFieldsProps } from './ItemFieldsProps.ts';

/** In which words a passage is shown, and in which others beside them. */
export function TranslationFields({ item, onChange }: ItemFieldsProps<'scripture'>) {
  const t = useT();
  // Without a state the lists hold no Bibles, and the second choice offers just "nothing".
  const bibles = useStudio(({ state }) => state?.bibles) ?? [];
  const options = bibles.map((bible) => ({ value: bible.id, text: bibleLabel(bible, t.locale), named: true }));
  function choose(translation: string) {
    // With A beside B, choosing B gives B alone, while choosing C keeps B beside it.
    const { secondTranslation: second } = item;
    onChange({ ...item, translation, secondTranslation: second === translation ? null : second });
  }
  return (
    <>
      <Labelled label={t('item.translation')}>
        <Choice value={item.translation} options={options} onChoose={choose} />
      </Labelled>
      <Labelled label={t('item.sideBySide')}>
        <Choice
          label={t('item.secondTranslation')}
          value={item.secondTranslation}
          options={[{ value: null, text: t('item.nothing') }, ...options.filter(({ value }) => value !== item.translation)]}
          onChoose={(secondTranslation) => onChange({ ...item, secondTranslation })}
        />
      </Labelled>
    </>
  );
}
