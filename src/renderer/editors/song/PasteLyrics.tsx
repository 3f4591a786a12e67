import { useRef } from 'react';
import type { SongDraft } from '../../../shared/library/songs.ts';
import { TextArea } from '../../kit/fields/TextArea.tsx';
import { notify, setError } from '../../kit/studio.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SongEditor.module.css';
import type { EditedSong } from './songDraft.ts';

interface PasteLyricsProps {
  song: EditedSong;
  text: string;
  onChange: (text: string) => void;
  onFound: (found: SongDraft) => void;
}

/** Makes sections of lyrics that were copied from somewhere. A text in which none are found stays, and so does the song. */
export function PasteLyrics({ song, text, onChange, onFound }: PasteLyricsProps) {
  const t = useT();
  const panel = useRef<HTMLDivElement>(null);
  const { busy, once } = useOnce();
  const blank = text.trim() === '';

  function take(found: SongDraft, said: string) {
    // The operator has given it up meanwhile, and goes on with the sections that he had.
    if (!panel.current) return;
    if (found.sections.length === 0) return setError(t('errors.songNoSections'));
    onFound(found);
    notify(said);
  }
  const split = () =>
    once(async () => {
      const found = await orv.songs.split(text, song.title);
      take(found, t('songEditor.split', { count: found.sections.length }));
    });
  const cleanUp = () =>
    once(async () => {
      const { song: found, by, warnings } = await orv.ai.cleanLyrics(text, song.title, song.themeId);
      const message = t(by === 'claude' ? 'songEditor.cleanedByClaude' : 'songEditor.cleaned', { count: found.sections.length });
      const [warning] = warnings;
      take(found, warning ? t('songEditor.withWarning', { message, warning }) : message);
    });

  return (
    <div ref={panel} className={styles.paste}>
      <TextArea
        // It has just been opened to paste into it.
        autoFocus
        dir="auto"
        rows={8}
        aria-label={t('songEditor.pastedLyrics')}
        placeholder={t('songEditor.pastePlaceholder')}
        value={text}
        onChange={onChange}
      />
      <div className={styles.head}>
        <button type="button" className="button" disabled={blank} aria-busy={busy} onClick={split}>
          {t('songEditor.splitButton')}
        </button>
        <button type="button" className="button" disabled={blank} aria-busy={busy} title={t('songEditor.cleanUpHint')} onClick={cleanUp}>
          {t('songEditor.cleanUp')}
        </button>
      </div>
    </div>
  );
}
