/*
 * Draws two select fields over one list of Bibles and stores each choice in the settings. The
 * fields keep no choice of their own: their values come back from the studio state. A mark that
 * both share tells whether the mouse or a key was used last, and so whether `onPicked` follows a
 * choice.
 */
import { useMemo, useRef } from 'react';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { bibleLabel, pickerOrder } from './translations.ts';

interface TranslationPickersProps {
  /** By mouse, not by the keys that go through a list. */
  onPicked: () => void;
}

/** The translation that is read and shown, and one that may stand beside it on the screens. */
export function TranslationPickers({ onPicked }: TranslationPickersProps) {
  const t = useT();
  const byMouse = useRef(false);
  const bibles = useStudio(({ state }) => state?.bibles);
  const favourites = useStudio(({ state }) => state?.settings['bible.favourites']);
  const main = useStudio(({ state }) => state?.settings['bible.translation']);
  const second = useStudio(({ state }) => state?.settings['bible.secondTranslation']);

  // Made once for both fields. The second leaves out the main translation by `key`, so the key has
  // to stay the id of the Bible.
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
  // Arrow keys can change a closed field at each press; if the focus left after the first, nobody
  // could go further down the list.
  const hands = {
    onMouseDown: () => {
      byMouse.current = true;
    },
    onKeyDown: () => {
      byMouse.current = false;
    },
  };
  // `onPicked` does not wait until the choice is stored.
  function choose(store: () => Promise<void>) {
    void act(store);
    if (byMouse.current) onPicked();
  }
  return (
    <>
      <select
        className="field"
        aria-label={t('scripture.translation')}
        value={main}
        onChange={({ target }) => choose(() => orv.settings.set('bible.translation', target.value))}
        {...hands}
      >
        {options}
      </select>
      <select
        className="field"
        aria-label={t('scripture.secondTranslation')}
        value={second ?? ''}
        onChange={({ target }) => choose(() => orv.settings.set('bible.secondTranslation', target.value || null))}
        {...hands}
      >
        <option value="">{t('scripture.sideBySide')}</option>
        {options.filter(({ key }) => key !== main)}
      </select>
    </>
  );
}
