import { Choice } from '../../kit/fields/Choice.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SongEditor.module.css';
import type { EditedSong } from './songDraft.ts';

export interface SongPartProps {
  song: EditedSong;
  /**
   * Takes a function and not a finished song, so that changes that follow each other closely build
   * on one another instead of on the song last drawn.
   */
  onChange: (change: (song: EditedSong) => EditedSong) => void;
}

/** Who wrote the song, and what it looks like. */
export function SongFields({ song, onChange }: SongPartProps) {
  const t = useT();
  // Without a state there are no themes yet, and the default is the only choice.
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  // Lays the given fields over the song and leaves the sections and their order alone.
  const set = (fields: Partial<EditedSong>) => onChange((now) => ({ ...now, ...fields }));
  return (
    <div className={styles.fields}>
      <Labelled label={t('songEditor.title')}>
        <input className="field" data-autofocus value={song.title} onChange={({ target }) => set({ title: target.value })} />
      </Labelled>
      <Labelled label={t('songEditor.author')}>
        <input className="field" value={song.author ?? ''} onChange={({ target }) => set({ author: target.value || null })} />
      </Labelled>
      <Labelled label={t('songEditor.copyright')}>
        <input className="field" value={song.copyright ?? ''} onChange={({ target }) => set({ copyright: target.value || null })} />
      </Labelled>
      <Labelled label={t('songEditor.ccli')}>
        <input
          className="field"
          inputMode="numeric"
          value={song.ccliNumber ?? ''}
          onChange={({ target }) => set({ ccliNumber: target.value.replace(/\D/g, '') || null })}
        />
      </Labelled>
      <Labelled label={t('songEditor.theme')}>
        <Choice
          value={song.themeId}
          options={[
            { value: null, text: t('songEditor.defaultTheme') },
            ...themes.map(({ id, name }) => ({ value: id, text: name, named: true })),
          ]}
          onChoose={(themeId) => set({ themeId })}
        />
      </Labelled>
    </div>
  );
}
