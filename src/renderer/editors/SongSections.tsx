/*
 * Lists the sections of a song for editing, with controls to paste lyrics, translate the song and
 * add a section of each type. The song itself is held by the parent: most edits here go up as a
 * function from the current song to the changed one. The only state kept here is whether the paste
 * panel is open.
 */
import { useState } from 'react';
import { SECTION_COLORS, SECTION_TYPES } from '../../shared/library/songs.ts';
import { movedText } from '../kit/lists/reorder.ts';
import { announce } from '../kit/speech/announce.ts';
import { useT } from '../kit/useT.ts';
import { PasteLyrics } from './PasteLyrics.tsx';
import { SectionFields } from './SectionFields.tsx';
import styles from './SongEditor.module.css';
import type { SongPartProps } from './SongFields.tsx';
import { TYPE_NAMES, withFound, withNewSection, withoutSection, withSection, withSectionMoved } from './songDraft.ts';
import { TranslateSong } from './TranslateSong.tsx';

/** The words, section by section. */
export function SongSections({ song, onChange }: SongPartProps) {
  const t = useT();
  const [pasting, setPasting] = useState(false);
  const count = song.sections.length;

  // `delta` is the number of places to move, negative for up. The result is worked out first,
  // because an impossible move gives nothing and must neither change the song nor be announced.
  function move(index: number, delta: number) {
    const moved = withSectionMoved(song, index, delta);
    if (!moved) return;
    onChange(() => moved);
    // `song` is still the one from before the move, so the label is found at the old index while
    // the announcement names the new place. It tells screen reader users what sighted users see.
    announce(movedText(t, song.sections[index]?.label ?? '', index + delta, count));
  }

  return (
    <>
      <div className={styles.head}>
        <h3>{t('songEditor.sections')}</h3>
        <button type="button" className="button" aria-expanded={pasting} onClick={() => setPasting(!pasting)}>
          {t(pasting ? 'songEditor.cancelPaste' : 'songEditor.pasteLyrics')}
        </button>
        <TranslateSong song={song} onChange={onChange} />
      </div>
      {pasting && (
        <PasteLyrics
          song={song}
          onFound={(found) => {
            // Merges into the song as it is when the change is applied, not as it was when the
            // panel was drawn; the panel then closes.
            onChange((now) => withFound(now, found));
            setPasting(false);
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
