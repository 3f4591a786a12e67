/*
 * Shows the saved lower thirds as a list, marks those that are on a live layer, and opens the
 * selected one in the editor. Both the list and the selected id live in the studio's settings, so
 * a click or an addition writes a setting and the tab redraws from the state that follows. The
 * component itself keeps only the id of a strap just made here, which tells the editor that it is
 * new.
 */
import { useMemo, useState } from 'react';
import { DEFAULT_LOWER_THIRD_STYLE, type LowerThird, MAX_LOWER_THIRDS } from '../../../shared/library/lowerThirds.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { uid } from '../../kit/texts.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { isOnLive } from '../../live/lowerThirds.ts';
import { ResourceList, type ResourceRow } from '../resources/ResourceList.tsx';
import { RESOURCE_KEYS, type Resource } from '../resources/resourceProps.ts';
import { BASE } from '../service/addToService.ts';
import { Editor } from './Editor.tsx';
import styles from './LowerThirdsTab.module.css';
import { changeSaved } from './savedLowerThirds.ts';

interface SavedLowerThird extends Resource {
  lowerThird: LowerThird;
}

/**
 * One shared array, so that while the settings have not come the list keeps its identity between
 * renders and the memo below is not made again each time.
 */
const NONE: readonly LowerThird[] = [];

/**
 * Kept in the settings and not in the component, so the selection is still there when the tab is
 * mounted again.
 */
const choose = (id: string) => act(() => orv.settings.set('lowerThirds.selectedId', id));

/** The church's name straps, and the chosen one to be changed, tried and shown. */
export function LowerThirdsTab() {
  const t = useT();
  const saved = useStudio(({ state }) => state?.settings['lowerThirds.saved']) ?? NONE;
  const selectedId = useStudio(({ state }) => state?.settings['lowerThirds.selectedId']);
  const [newId, setNewId] = useState<string | null>(null);
  const { busy, once } = useOnce();
  // This list has no search field, so its search stays empty; the rows are rebuilt only when the
  // saved list itself is another one.
  const found = useMemo(() => ({ search: '', resources: saved.map(resourceOf) }), [saved]);
  // Undefined when the id names no saved strap, for instance one that has left the list; then no
  // editor is drawn.
  const selected = saved.find(({ id }) => id === selectedId);
  const full = saved.length >= MAX_LOWER_THIRDS;

  // The order matters: the strap is saved first, because an id that is not in the saved list
  // selects nothing. It is marked as new before it is chosen, so that its editor mounts with that
  // already known.
  async function add() {
    const made = { id: uid(), line1: t('resources.ltNewLine1'), line2: t('resources.ltNewLine2'), style: DEFAULT_LOWER_THIRD_STYLE };
    // The new strap goes to the end. When saving fails, the former selection and its editor stay
    // as they are.
    if (!(await changeSaved((list) => [...list, made]))) return;
    setNewId(made.id);
    await choose(made.id);
  }
  return (
    <div className={styles.tab}>
      <div className={styles.saved}>
        <header>
          <h3>{t('resources.ltList')}</h3>
          <button
            type="button"
            className="button"
            disabled={full}
            title={full ? t('resources.ltFull', { max: MAX_LOWER_THIRDS }) : undefined}
            aria-busy={busy}
            onClick={firstClick(() => once(add))}
          >
            <Icon name="plus" />
            {t('resources.ltNew')}
          </button>
        </header>
        <ResourceList
          label={t('resources.ltList')}
          found={found}
          empty={t('resources.ltEmpty')}
          onPick={({ id }) => {
            // Any pick ends the newness, also a pick of the new strap itself: its editor keeps its
            // key and so stays mounted, but is no longer told that it is new.
            setNewId(null);
            void choose(id);
          }}
          row={(row) => <Row key={row.resource.id} pressed={row.resource.id === selectedId} {...row} />}
        />
      </div>
      {selected && <Editor key={selected.id} lowerThird={selected} isNew={selected.id === newId} />}
    </div>
  );
}

/**
 * The draft holds the strap with its text and style, not a reference by id as the drafts of media
 * files do.
 */
const resourceOf = (lowerThird: LowerThird): SavedLowerThird => ({
  id: lowerThird.id,
  draft: { ...BASE, type: 'lowerThird', lowerThird },
  label: lowerThird.line1,
  lowerThird,
});

/**
 * Two states that can differ: `pressed` is the strap open in the editor, `chosen` comes from the
 * list's own selection. `menuFor` is taken out here because everything left in `item` is spread on
 * the button, where it would be no valid attribute.
 */
function Row({ resource, pressed, chosen, menuFor: _menuFor, ...item }: ResourceRow<SavedLowerThird> & { pressed: boolean }) {
  const t = useT();
  const { lowerThird } = resource;
  const { line1, line2 } = lowerThird;
  // Before the state has come, no row counts as live.
  const live = useStudio(({ state }) => state !== null && isOnLive(lowerThird, state.layers));
  // For "Welcome" and "Choir" the spoken label is "Welcome, Choir"; with an empty second line it
  // is "Welcome" alone, without a trailing comma.
  const label = line2 ? `${line1}, ${line2}` : line1;
  return (
    <li className={`row ${styles.row}`} data-state={`${live ? 'live' : ''} ${chosen ? 'chosen' : ''}`}>
      <Icon name="lowerThird" />
      <button
        type="button"
        className="what"
        aria-label={chosen ? t('servicePane.rowState', { label, state: t('workspace.stateSelected') }) : label}
        aria-pressed={pressed}
        aria-keyshortcuts={RESOURCE_KEYS}
        data-i18n-skip
        {...item}
      >
        <span className="title cut">{line1}</span>
        {line2 && <span className="second cut">{line2}</span>}
      </button>
      {live && <span className="badge on-air">{t('resources.ltOnLive')}</span>}
    </li>
  );
}
