import { useMemo } from 'react';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { bibleLabel, pickerOrder } from './translations.ts';

/** The translation that is read and shown, and one that may stand beside it on the screens. */
export function TranslationPickers() {
  const t = useT();
  const bibles = useStudio(({ state }) => state?.bibles);
  const favourites = useStudio(({ state }) => state?.settings['bible.favourites']);
  const main = useStudio(({ state }) => state?.settings['bible.translation']);
  const second = useStudio(({ state }) => state?.settings['bible.secondTranslation']);

  const options = useMemo(
    () =>
      pickerOrder(bibles ?? [], favourites ?? []).map(({ bible, favourite }) => (
        <option key={bible.id} value={bible.id} title={bible.license} data-i18n-skip>
          {favourite && '★ '}
          {bibleLabel(bible, t.locale)}
        </option>
      )),
    [bibles, favourites, t.locale],
  );
  return (
    <>
      <select
        className="field"
        aria-label={t('scripture.translation')}
        value={main}
        onChange={({ target }) => act(() => orv.settings.set('bible.translation', target.value))}
      >
        {options}
      </select>
      <select
        className="field"
        aria-label={t('scripture.secondTranslation')}
        value={second ?? ''}
        onChange={({ target }) => act(() => orv.settings.set('bible.secondTranslation', target.value || null))}
      >
        <option value="">{t('scripture.sideBySide')}</option>
        {options.filter(({ key }) => key !== main)}
      </select>
    </>
  );
}
