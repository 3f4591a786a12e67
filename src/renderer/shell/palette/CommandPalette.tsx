/*
 * Shows the palette while the studio's `palette` flag is set, and turns what is typed into rows
 * that can be chosen. The query goes to `orv.search` through `useSearch`, the answer is stored
 * together with the text it belongs to, and `entries` makes the list from both. Arrow keys and the
 * pointer move one shared highlight; Enter and a click both end in `choose`, where Shift decides
 * between adding to the service and previewing. The input keeps the focus throughout, and the
 * active row is announced through its id.
 */
import { Fragment, type KeyboardEvent, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { SearchResults } from '../../../shared/library/searchResults.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { ModalFrame } from '../../kit/modals/ModalFrame.tsx';
import { act, setError, setPalette, useStudio } from '../../kit/studio.ts';
import { useSearch } from '../../kit/useSearch.ts';
import { useT } from '../../kit/useT.ts';
import { addToService } from '../../panes/service/addToService.ts';
import styles from './CommandPalette.module.css';
import { entries } from './entries.ts';
import type { PaletteEntry } from './PaletteEntry.ts';

const AFTER_KEY_MS = 60;
const LIST = 'palette-results';
const idOf = (index: number) => `palette-result-${index}`;
const close = () => setPalette(false);

/**
 * The inner component is mounted only while the flag is set, so query, results and highlight are
 * dropped on closing and each opening starts empty.
 */
export function CommandPalette() {
  const isOpen = useStudio((studio) => studio.palette);
  return isOpen && <Palette />;
}

interface Found {
  /** As it was typed. */
  typed: string;
  results: SearchResults;
}

/** One field that finds everything: songs, verses, files, services and commands. */
function Palette() {
  const t = useT();
  const [query, setQuery] = useState('');
  const [found, setFound] = useState<Found | null>(null);
  // Pairs the answer with the query it was asked for. The field may have changed by the time the
  // answer comes, and `enter` needs to tell the two apart.
  const ask = useCallback(async () => ({ typed: query, results: await orv.search(query) }), [query]);
  const search = useSearch(ask, AFTER_KEY_MS, setFound);
  // The memo matters beyond speed: the highlight is tied to this array's identity, so a list
  // rebuilt on every render would throw the highlight back to the first row each time.
  const list = useMemo(() => (found ? entries(t, found.results) : []), [t, found]);
  // The index counts only for the list in `of`. Keeping the two together resets the highlight when
  // new results arrive, without an effect and without a render that shows the old index on the new
  // list.
  const [chosen, setChosen] = useState<{ index: number; of: readonly PaletteEntry[] }>({ index: 0, of: list });
  /** Another list begins at its first entry. */
  const active = chosen.of === list ? chosen.index : 0;
  // A field with only spaces counts as empty: the hint is shown and the rows are held back, even
  // if `found` still has an earlier answer.
  const asked = query.trim() !== '';
  const shown = asked ? list : [];

  // Takes the highlighted row only if the results belong to exactly what is in the field. With
  // results for 'joh' and 'john' typed, it searches at once and takes the first entry of the fresh
  // answer. No answer or no entry means nothing happens.
  async function enter(add: boolean) {
    // Else what the letters before had found would be shown to everybody.
    const current = found?.typed === query ? shown[active] : await search().then((fresh) => fresh && entries(t, fresh.results)[0]);
    if (current) choose(current, add);
  }

  // The lookup gives a new index for the two arrow keys and undefined for other keys. The ends
  // hold and do not wrap: with three rows, down from index 2 gives min(3, 2) = 2, and up from 0
  // gives max(-1, 0) = 0.
  function press(event: KeyboardEvent) {
    const to = { ArrowDown: Math.min(active + 1, shown.length - 1), ArrowUp: Math.max(active - 1, 0) }[event.key];
    if (event.key !== 'Enter' && to === undefined) return;
    // During composition Enter and the arrows belong to the input method. Returning before
    // `preventDefault` leaves them to it.
    if (event.nativeEvent.isComposing) return;
    event.preventDefault();
    // The highlight is stored with the list it was computed from. A held Enter sends repeats,
    // which are ignored so that one press chooses once.
    if (to !== undefined) setChosen({ index: to, of: list });
    else if (!event.repeat) void enter(event.shiftKey);
  }

  return (
    <ModalFrame className={styles.palette} aria-label={t('palette.label')} onClose={close}>
      <label className={styles.field}>
        <Icon name="search" />
        <input
          data-autofocus
          role="combobox"
          aria-label={t('palette.label')}
          aria-autocomplete="list"
          aria-expanded={shown.length > 0}
          aria-controls={LIST}
          aria-activedescendant={shown.length > 0 ? idOf(active) : undefined}
          placeholder={t('palette.placeholder')}
          value={query}
          onChange={(event) => setQuery(event.target.value)}
          onKeyDown={press}
        />
        <span className="key" data-i18n-skip>
          Esc
        </span>
      </label>
      <p role="status" className="spoken">
        {asked && found && t('palette.resultCount', { count: list.length })}
      </p>
      <div id={LIST} role="listbox" className={`scroll ${styles.results}`} aria-label={t('palette.results')}>
        {!asked && <p className={styles.words}>{t('palette.hint', { enter: 'Enter', shiftEnter: 'Shift+Enter' })}</p>}
        {asked && found && list.length === 0 && <p className={styles.words}>{t('palette.nothingFound', { query: found.typed.trim() })}</p>}
        {shown.map((entry, index) => (
          <Fragment key={idOf(index)}>
            {entry.group !== shown[index - 1]?.group && (
              <p aria-hidden="true" className={styles.group}>
                {entry.group}
              </p>
            )}
            <Option
              id={idOf(index)}
              entry={entry}
              active={index === active}
              onHover={() => setChosen({ index, of: list })}
              onChoose={(add) => choose(entry, add)}
            />
          </Fragment>
        ))}
      </div>
    </ModalFrame>
  );
}

interface OptionProps {
  id: string;
  entry: PaletteEntry;
  active: boolean;
  onHover: () => void;
  onChoose: (add: boolean) => void;
}

function Option({ id, entry: { group, icon, title, detail, library, why }, active, onHover, onChoose }: OptionProps) {
  const t = useT();
  const row = useRef<HTMLDivElement>(null);
  // Runs when the row becomes active. 'nearest' leaves the list still if the row is already in
  // view and otherwise scrolls just far enough.
  useLayoutEffect(() => {
    if (active) row.current?.scrollIntoView({ block: 'nearest' });
  }, [active]);
  return (
    // biome-ignore lint/a11y/useFocusableInteractive: the field keeps the focus and hears the keys
    // biome-ignore lint/a11y/useKeyWithClickEvents: as above
    <div
      ref={row}
      id={id}
      role="option"
      aria-selected={active}
      aria-disabled={why !== undefined}
      title={why}
      className={`row ${styles.option}`}
      onPointerMove={onHover}
      onClick={(event) => onChoose(event.shiftKey)}
    >
      <Icon name={icon} />
      <span className="what">
        <span className="title cut" data-i18n-skip={library !== null || undefined}>
          <span className="spoken">{t('palette.groupPrefix', { group })}</span>
          {title}
        </span>
        <span className="second cut" data-i18n-skip={library === 'all' || undefined}>
          {detail}
        </span>
      </span>
    </div>
  );
}

/** The palette goes first, so that the focus is back where it was when something else opens. */
function choose({ does, title, why }: PaletteEntry, add: boolean): void {
  // Enter was pressed twice before the answer was there.
  if (!useStudio.getState().palette) return;
  // A row that can do nothing yet still answers: its reason is shown as an error and the palette
  // stays open for another choice.
  if (why) {
    setError(why);
    return;
  }
  close();
  // Entries that run ignore `add`; only a draft can go into the service.
  if ('run' in does) does.run();
  else if (add) void addToService(does.draft, title);
  else void act(() => orv.show.preview({ draft: does.draft }));
}
