import { bibleLabel } from '../panes/scripture/translations.ts';
import { useStudio } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';
import { Choice } from './Choice.tsx';
import type { ItemFieldsProps } from './ItemFields.tsx';
import { Labelled } from './Labelled.tsx';

/** In which words a passage is shown, and in which others beside them. */
export function TranslationFields({ item, onChange }: ItemFieldsProps<'scripture'>) {
  const t = useT();
  const bibles = useStudio(({ state }) => state?.bibles) ?? [];
  const options = bibles.map((bible) => [bible.id, bibleLabel(bible, t.locale)] as const);
  return (
    <>
      <Labelled label={t('item.translation')}>
        <Choice value={item.translation} options={options} onChange={(translation) => onChange({ ...item, translation })} />
      </Labelled>
      <Labelled label={t('item.sideBySide')}>
        <Choice
          label={t('item.secondTranslation')}
          value={item.secondTranslation ?? ''}
          options={[['', t('item.nothing')], ...options.filter(([id]) => id !== item.translation)]}
          onChange={(id) => onChange({ ...item, secondTranslation: id || null })}
        />
      </Labelled>
    </>
  );
}
