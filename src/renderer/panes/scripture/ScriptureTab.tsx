/*
 * Joins a search field, two bars and a verse list around one reader, whose reading is the state
 * they share. Typed text goes to the reader, comes back as `query` and becomes a search, and what
 * that finds is handed to the reader again. The chosen verses are worked out from this reading and
 * the two translation settings, then go to Preview or into the service. Whatever waits for an
 * answer looks up the reading anew afterwards, because the values of its own render are old by
 * then.
 */
import { type KeyboardEvent, useEffect, useMemo, useRef, useState } from 'react';
import { Check } from '../../kit/fields/Check.tsx';
import { ctrlOf } from '../../kit/keys.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { openingButton } from '../../kit/opening.ts';
import { announce } from '../../kit/speech/announce.ts';
import { actOk, useStudio } from '../../kit/studio.ts';
import { useSearch } from '../../kit/useSearch.ts';
import { useT } from '../../kit/useT.ts';
import { addToService } from '../service/addToService.ts';
import { ChosenBar } from './ChosenBar.tsx';
import { type ChosenVerses, chosenVerses } from './chosenVerses.ts';
import { DockHandle } from './DockHandle.tsx';
import { HeardBar } from './HeardBar.tsx';
import { ReadingBar } from './ReadingBar.tsx';
import { chosenEnds, EVERY_VERSION } from './reading.ts';
import { ScriptureReader } from './ScriptureReader.ts';
import styles from './ScriptureTab.module.css';
import { searchScripture } from './searchScripture.ts';
import { TranslationPickers } from './TranslationPickers.tsx';
import { VerseList } from './VerseList.tsx';

const AFTER_KEY_MS = 80;
/** So long after his last press the operator is still at work here. */
const BUSY_MS = 8000;

const add = ({ draft, label }: ChosenVerses) => addToService(draft, label);

/** Tells later whether the operator is still at the same control. Who has gone on does not want a late passage over what he does now. */
function staysHere(): () => boolean {
  const control = document.activeElement;
  return () => document.activeElement === control;
}

/** Finds passages of the Bible and brings them to Preview, to the screens or into the service. */
export function ScriptureTab() {
  const t = useT();
  const translation = useStudio(({ state }) => state?.settings['bible.translation']) ?? '';
  const second = useStudio(({ state }) => state?.settings['bible.secondTranslation']) ?? null;
  const docked = useStudio(({ state }) => state?.settings['workspace.scriptures'].open);
  const [everyVersion, setEveryVersion] = useState(false);
  // The initializer runs once, so the same reader, with its text and its choice, lasts through all
  // renders of the tab.
  const [reader] = useState(() => new ScriptureReader(orv.bible));
  // Not 0, because `performance.now()` counts from the start of the page: 3000 ms after it, an
  // untouched tab would give 3000 - 0 < 8000 and pass for busy.
  const touchedAt = useRef(Number.NEGATIVE_INFINITY);
  const reading = reader.useReading();
  const { query, found } = reading;
  const verses = chosenVerses(reading, translation, second);

  // `void` drops the promise, which React would otherwise take for a cleanup function. Another
  // main translation runs this again and so has the text read in it.
  useEffect(() => void reader.readIn(translation), [reader, translation]);

  const searched = everyVersion ? EVERY_VERSION : translation;
  // Null for blank text, spaces included, so that nothing is searched and `enter` takes the list
  // as it stands. Otherwise the function changes only with the text or the translation that it
  // asks for.
  const ask = useMemo(() => (query.trim() ? () => searchScripture(query, searched) : null), [query, searched]);
  const search = useSearch(ask, AFTER_KEY_MS, reader.showFound);

  // Reads the store itself, not `reading`: after an `await` the closure still holds the reading of
  // the render in which the key was pressed.
  const chosenNow = () => chosenVerses(reader.useReading.getState(), translation, second);

  async function preview({ draft, label }: ChosenVerses) {
    if (await actOk(() => orv.show.preview({ draft }))) announce(t('announce.inPreview', { title: label }));
  }
  async function step(by: 1 | -1) {
    // Taken before the wait, since it must remember the control from which the step was asked for.
    const isHere = staysHere();
    const verse = (await reader.step(by)) && chosenNow();
    if (verse && isHere()) await actOk(() => orv.show.preview({ draft: verse.draft }));
  }

  async function enter(use: (verses: ChosenVerses) => Promise<void>) {
    const isHere = staysHere();
    // What is found counts only for this very text and translation. If "John 3" is found and Enter
    // follows ":16" at once, "John 3" differs from "John 3:16", so the search runs first.
    const isShown = !ask || (found?.query === query && found.translation === searched);
    // Else Enter would show what the letters before had found.
    if (!isShown && !(await search())) return;
    // The search may have chosen other verses, or none, and the focus may have moved meanwhile; in
    // the last two cases nothing is done.
    const now = chosenNow();
    if (now && isHere()) await use(now);
  }
  function press(event: KeyboardEvent<HTMLInputElement>) {
    // An Enter that ends a composition belongs to the input method, and a key held down would add
    // the same verses again and again.
    if (event.nativeEvent.isComposing || event.repeat) return;
    if (event.key === 'Enter') void enter(ctrlOf(event) ? add : preview);
    else if (event.key === 'Escape' && query) reader.type('');
    else return;
    // Reached only by the keys used above. Escape in an empty field returned before, and so keeps
    // its effect elsewhere.
    event.preventDefault();
  }

  const field = useRef<HTMLInputElement>(null);
  // Called in the capture phase, thus also for presses that a control inside keeps to itself. A
  // ref is enough, as `isBusy` compares the time when it is asked and nothing has to be drawn.
  const touch = () => {
    touchedAt.current = performance.now();
  };
  return (
    <div className={styles.tab} onPointerDownCapture={touch} onKeyDownCapture={touch}>
      <div className={styles.tools}>
        <label className={`field ${styles.search}`}>
          <Icon name="search" />
          <input
            ref={field}
            data-takes-typing
            aria-label={t('scripture.searchLabel')}
            placeholder={t('scripture.searchPlaceholder')}
            value={query}
            onChange={({ target }) => reader.type(target.value)}
            onKeyDown={press}
          />
        </label>
        <Check title={t('scripture.everyVersionHint')} checked={everyVersion} onChange={setEveryVersion}>
          {t('scripture.everyVersion')}
        </Check>
        {/* A reference that is typed next would choose another translation by its first letter. */}
        <TranslationPickers onPicked={() => field.current?.focus()} />
        <button type="button" className="button" {...openingButton(t, { kind: 'bibleLibrary' }, t('scripture.libraryHint'))}>
          {t('scripture.library')}
        </button>
        {!docked && <DockHandle />}
      </div>
      <div className={styles.bars}>
        <HeardBar
          isBusy={() => query.trim() !== '' || performance.now() - touchedAt.current < BUSY_MS}
          onShow={(passage) => reader.openPassage(passage)}
        />
        <ReadingBar reading={reading} translation={translation} onOpen={(place) => reader.open(place)} />
      </div>
      <VerseList reader={reader} reading={reading} verses={verses} onPreview={preview} onAdd={add} />
      <ChosenBar canStep={chosenEnds(reading) !== null} verses={verses} onStep={step} onPreview={preview} onAdd={add} />
    </div>
  );
}
