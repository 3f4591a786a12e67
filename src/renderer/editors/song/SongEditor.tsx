/*
 * Loads a song, or begins one, and lets the operator edit it in a dialog until it is saved or
 * given up. The form holds the edited song and the pasted lyrics, and the parts below change them
 * through the functions they are given. Sections carry ids while they are edited, and toSong turns
 * them back into the plain form for the slides, the arrangement bar and the store. Saving first
 * makes sections of any lyrics still waiting in the paste field, then stores the song, and only
 * then closes.
 */
import { type KeyboardEvent, useDeferredValue, useMemo, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { songSlides } from '../../../shared/show/songSlides.ts';
import { isSave } from '../../kit/keys.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { SaveButtons } from '../../kit/modals/SaveButtons.tsx';
import { notify } from '../../kit/studio.ts';
import { useChanged } from '../../kit/useChanged.ts';
import { useLoaded } from '../../kit/useLoaded.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { ArrangementBar } from '../../live/arrangement/ArrangementBar.tsx';
import styles from './SongEditor.module.css';
import { SongFields } from './SongFields.tsx';
import { SongPreview } from './SongPreview.tsx';
import { SongSections } from './SongSections.tsx';
import { type EditedSong, idsOf, newSong, toEdited, toSong, withFound } from './songDraft.ts';

interface SongEditorProps {
  /** Null begins a new song. */
  songId: string | null;
  onClose: () => void;
}

/** The words of a song, the order in which they are sung, and how they will look. */
export function SongEditor({ songId, onClose }: SongEditorProps) {
  const t = useT();
  const stored = useLoaded(async () => (songId === null ? newSong(t) : toEdited(await orv.songs.get(songId))), onClose);
  // The form is mounted only once there is a song, because its state takes the stored one as its
  // first value and doesn't follow it later.
  return stored && <SongForm stored={stored} onClose={onClose} />;
}

function SongForm({ stored, onClose }: { stored: EditedSong; onClose: () => void }) {
  const t = useT();
  const [song, change] = useState(stored);
  // Null while the paste field is closed, an empty string when it is open and empty.
  const [pasted, paste] = useState<string | null>(null);
  // A paste field that is open but blank counts the same as a closed one, so opening it alone is
  // no change.
  const unsaved = useChanged([song, pasted?.trim() || null]);
  const { busy, once } = useOnce();
  // What is typed is there at once, and the pictures follow.
  const drawn = useDeferredValue(song);
  // Made from the deferred song, which SongPreview gets too, so the pages and the theme and
  // credits they are drawn with belong to the same state of the song.
  const pages = useMemo(() => songSlides(toSong(drawn)), [drawn]);

  async function save() {
    // The question is asked only if there are words to lose; a new song with its one blank section
    // is replaced without it.
    const hasWords = song.sections.some(({ text }) => text.trim());
    // They may be all that the operator has, or a verse that he has forgotten there.
    if (pasted?.trim() && hasWords && !(await ask(t('songEditor.replaceConfirm')))) return;
    // Kept apart from the state: if saving fails, the form still has the sections and the pasted
    // text as they were.
    let whole = song;
    const saved = await once(async () => {
      // Lyrics that were pasted belong to the song, though nobody has pressed "Split into sections".
      if (pasted?.trim()) {
        const found = await orv.songs.split(pasted, song.title);
        // Throwing here skips the save below, so the stored song isn't overwritten when the pasted
        // text yields nothing.
        if (found.sections.length === 0) throw new Error(t('errors.songNoSections'));
        whole = withFound(song, found);
      }
      await orv.songs.save(toSong(whole));
    });
    // The dialog stays open with everything in it, so that the operator can try again.
    if (!saved) return;
    // Read from the song that was stored, as an empty title may have been filled from the pasted
    // lyrics.
    notify(t('songEditor.saved', { title: whole.title.trim() }));
    onClose();
  }
  // Sits around the whole dialog, so saving works from whichever field has the focus.
  function press(event: KeyboardEvent) {
    if (!isSave(event)) return;
    event.preventDefault();
    void save();
  }

  const title = song.title ? t('songEditor.editTitle', { title: song.title }) : t('songEditor.editUntitled');
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what is pressed anywhere in the dialog
    <div onKeyDown={press}>
      <Modal
        title={song.id === undefined ? t('songEditor.newSong') : title}
        size="full"
        unsaved={unsaved}
        onClose={onClose}
        footer={
          <>
            <span className={styles.count}>{t('songEditor.slideCount', { count: pages.length })}</span>
            <SaveButtons busy={busy} title={LOCAL_KEYS.save.keys[0]} onClick={save} onClose={onClose}>
              {t('songEditor.save')}
            </SaveButtons>
          </>
        }
      >
        <div className={styles.columns}>
          <div className={styles.words}>
            <SongFields song={song} onChange={change} />
            <SongSections song={song} onChange={change} pasted={pasted} onPaste={paste} />
          </div>
          <div className={styles.look}>
            <h3>{t('songEditor.arrangementHint', { keys: LOCAL_KEYS.chipMove.keys.join(' / ') })}</h3>
            <ArrangementBar
              sections={song.sections}
              arrangement={toSong(song).arrangement}
              onChange={(labels) => {
                // The bar speaks of labels and the edited song of ids. With "Verse 1" as a and
                // "Chorus" as b, the labels Verse 1, Chorus, Verse 1 become a, b, a. A label that
                // no section has is dropped, and of two sections with the same label the first is
                // taken.
                change((now) => ({ ...now, order: idsOf(now.sections, labels) }));
                return true;
              }}
            />
            <SongPreview song={drawn} pages={pages} />
          </div>
        </div>
      </Modal>
    </div>
  );
}
