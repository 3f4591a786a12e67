/*
 * Lists the sections of a song for editing, with the ways to get more of them: pasting lyrics,
 * translating, and adding one of a given type. The changes themselves are made by the functions of
 * songDraft, each of which returns a new song that goes up through onChange. The pasted text
 * belongs to the parent, which needs it when saving.
 */
import { SECTION_COLORS, SECTION_TYPES } from '../../../shared/library/songs.ts';
import { movedText } from '../../kit/lists/reorder.ts';
import { announce } from '../../kit/speech/announce.ts';
import { useT } from '../../kit/useT.ts';
import { PasteLyrics } from './PasteLyrics.tsx';
import { SectionFields } from './SectionFields.tsx';
import styles from './SongEditor.module.css';
import type { SongPartProps } from './SongFields.tsx';
import { TYPE_NAMES, withFound, withNewSection, withoutSection, withSection, withSectionMoved } from './songDraft.ts';
import { TranslateSong } from './TranslateSong.tsx';

interface SongSectionsProps extends SongPartProps {
  /** Lyrics that sections are to be made of; null while there is no field for them. */
  pasted: string | null;
  /**
   * Null closes the field and drops the text in it; an empty string opens it.
   */
  onPaste: (text: string | null) => void;
}

/** The words, section by section. */
export function SongSections({ song, onChange, pasted, onPaste }: SongSectionsProps) {
  const t = useT();
  // Compared with null because an empty string is an open field in which nothing has been typed
  // yet.
  const pasting = pasted !== null;
  const count = song.sections.length;

  // Changes only how the sections stand in the list. An order of singing that has been set names
  // them by id and stays as it is.
  function move(index: number, delta: number) {
    // Worked out before onChange, because the result tells whether there was a move at all; at the
    // ends it is null, and then nothing is changed or announced.
    const moved = withSectionMoved(song, index, delta);
    if (!moved) return;
    onChange(() => moved);
    // The label is read from the song before the move, where the section still stands at its old
    // index.
    announce(movedText(t, song.sections[index]?.label ?? '', index + delta, count));
  }

  return (
    <>
      <div className={styles.head}>
        <h3>{t('songEditor.sections')}</h3>
        <button type="button" className="button" aria-expanded={pasting} onClick={() => onPaste(pasting ? null : '')}>
          {t(pasting ? 'songEditor.cancelPaste' : 'songEditor.pasteLyrics')}
        </button>
        <TranslateSong song={song} onChange={onChange} />
      </div>
      {pasting && (
        <PasteLyrics
          song={song}
          text={pasted}
          onChange={onPaste}
          onFound={(found) => {
            onChange((now) => withFound(now, found));
            // Closing the field also clears the text; if it stayed, saving would split it again
            // and replace the sections once more.
            onPaste(null);
          }}
        />
      )}
      {song.sections.map((section, index) => (
        <SectionFields
          key={section.id}
          section={section}
          index={index}
          count={count}
          onChange={(changed) => onChange((now) => withSection(now, changed))}
          onMove={(delta) => move(index, delta)}
          onRemove={() => onChange((now) => withoutSection(now, section.id))}
        />
      ))}
      <div className={styles.add}>
        <span>{t('songEditor.add')}</span>
        {SECTION_TYPES.map((type) => (
          <button
            key={type}
            type="button"
            className={styles.kind}
            style={{ '--section': SECTION_COLORS[type] }}
            aria-label={t('songEditor.addSection', { type: t(TYPE_NAMES[type]) })}
            onClick={() => onChange((now) => withNewSection(now, type, t))}
          >
            {t(TYPE_NAMES[type])}
          </button>
        ))}
      </div>
    </>
  );
}
