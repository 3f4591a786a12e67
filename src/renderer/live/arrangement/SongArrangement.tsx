import { useEffect, useRef, useState } from 'react';
import type { Song } from '../../../shared/library/songs.ts';
import type { ResolvedItem } from '../../../shared/show/showState.ts';
import { reuse } from '../../kit/reuse.ts';
import { actOk, errorText, setError, useStudio } from '../../kit/studio.ts';
import styles from './ArrangementBar.module.css';
import { ArrangementBar } from './ArrangementBar.tsx';

/** The order of a song in Preview or on Live; a change is kept with the song at once. Nothing for other items. */
export const SongArrangement = ({ item }: Pick<ResolvedItem, 'item'>) =>
  item.type === 'song' ? <SongOrder key={item.refId} songId={item.refId} /> : null;

function SongOrder({ songId }: { songId: string }) {
  const { song, change } = useSong(songId);
  // What stands under it does not jump when the song comes.
  if (!song) return <div className={styles.compact} />;
  return <ArrangementBar compact sections={song.sections} arrangement={song.arrangement} onChange={change} />;
}

/** The song with the order that was sent last; null until it is there, and when it is no longer in the library. */
function useSong(songId: string) {
  const revision = useStudio(({ state }) => state?.revisions.songs);
  const [song, setSong] = useState<Song | null>(null);
  /** Orders on their way to the library: what it answers meanwhile is older than what stands here. */
  const sending = useRef(0);
  const saidGone = useRef(false);

  async function load(): Promise<void> {
    try {
      const stored = await orv.songs.get(songId);
      saidGone.current = false;
      if (sending.current === 0) setSong((shown) => reuse(shown, stored));
    } catch (problem) {
      setSong(null);
      // Asked for again after each change of the songs: the operator may bring it back.
      if (!saidGone.current) setError(errorText(problem));
      saidGone.current = true;
    }
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: after every change of the songs
  useEffect(() => void load(), [revision]);

  async function change(arrangement: string[]): Promise<boolean> {
    if (!song) return false;
    const changed = { ...song, arrangement };
    setSong(changed);
    sending.current++;
    const saved = await actOk(() => orv.songs.save(changed));
    sending.current--;
    await load();
    return saved;
  }
  return { song, change };
}
