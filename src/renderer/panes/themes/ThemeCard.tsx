/*
 * Draws one theme as a list item: a sample slide that opens the editor, buttons to edit and
 * delete, and either the mark of the default theme or a button that makes it the default. Editing
 * and deleting are started here through the studio's helpers, while a change of default goes up to
 * the parent by `onMakeDefault`. The props left over belong to the parent's roving focus and are
 * spread on the sample button.
 */
import { type KeyboardEvent, memo, useMemo } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import type { Theme } from '../../../shared/library/themes.ts';
import { KIND_NAMES } from '../../kit/design/templateNames.ts';
import type { DialogRequest } from '../../kit/dialogRequest.ts';
import type { RovingItem } from '../../kit/lists/useRoving.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { act, open } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { getT } from '../../kit/useT.ts';
import { themeLayers } from '../../live/themeLayers.ts';
import { SlideCanvas } from '../../live/thumbnails/SlideCanvas.tsx';
import styles from './ThemesTab.module.css';

interface ThemeCardProps extends RovingItem {
  t: Translator;
  theme: Theme;
  /** Why the operator may not delete it. */
  deleteBlocked: string | undefined;
  onMakeDefault: (id: string) => void;
}

/** A theme with sample words in it. */
export const ThemeCard = memo(function ThemeCard({ t, theme, deleteBlocked, onMakeDefault, ...item }: ThemeCardProps) {
  const { id, name, isDefault, def } = theme;
  // Built anew only when `def` is another object, so a render for focus or rights alone hands the
  // canvas the same layers.
  const layers = useMemo(() => themeLayers(def), [def]);
  const edit = () => open(editorOf(theme));
  // The small buttons share the sample's `tabIndex`, so they enter and leave the tab order
  // together with it.
  const { tabIndex } = item;

  function press(event: KeyboardEvent) {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    // Heard when the key goes down: with Space, the studio would send Preview live.
    event.preventDefault();
    // A held key sends keydown again and again; only the first opens the editor, though the
    // repeats have their default prevented too.
    if (!event.repeat) edit();
  }

  return (
    <li className={styles.card}>
      <button
        type="button"
        className={`picture ${styles.sample}`}
        title={t('themesPane.editHint')}
        aria-label={t(isDefault ? 'themesPane.editDefaultTheme' : 'themesPane.editTheme', { name })}
        onKeyDown={press}
        onDoubleClick={edit}
        {...item}
      >
        <SlideCanvas layers={layers} />
      </button>
      <div className={styles.name}>
        <span className="cut" title={name} data-i18n-skip>
          {name}
        </span>
        <ToolButton small tabIndex={tabIndex} name={t('themesPane.editLabel', { name })} title={t('common.edit')} onClick={edit}>
          <Icon name="edit" />
        </ToolButton>
        {!isDefault && (
          <ToolButton
            small
            tabIndex={tabIndex}
            name={deleteBlocked ?? t('themesPane.deleteLabel', { name })}
            title={deleteBlocked ?? t('common.delete')}
            disabled={deleteBlocked !== undefined}
            onClick={() => remove(theme)}
          >
            <Icon name="trash" />
          </ToolButton>
        )}
      </div>
      <div className={styles.marks}>
        {def.layout && <span className="badge">{t(KIND_NAMES[def.layout.kind])}</span>}
        {isDefault ? (
          <span className={`badge ${styles.default}`}>{t('themesPane.default')}</span>
        ) : (
          <button
            type="button"
            className="button quiet small"
            tabIndex={tabIndex}
            aria-label={t('themesPane.makeDefaultLabel', { name })}
            onClick={() => onMakeDefault(id)}
          >
            {t('themesPane.makeDefault')}
          </button>
        )}
      </div>
    </li>
  );
});

/**
 * The layout decides the editor: a theme with `def.layout` opens as a template of that layout's
 * kind, one without it as a plain theme.
 */
const editorOf = ({ id, def }: Theme): DialogRequest<'theme' | 'template'> =>
  def.layout ? { kind: 'template', themeId: id, templateKind: def.layout.kind } : { kind: 'theme', themeId: id };

/**
 * Removes only after a yes. It runs from a click, outside any render, where a hook such as `useT`
 * may not be called; hence `getT`.
 */
async function remove({ id, name }: Theme): Promise<void> {
  if (await ask(getT()('themesPane.deleteConfirm', { name }))) await act(() => orv.themes.remove(id));
}
