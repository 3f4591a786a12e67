import type { Song } from '../../../shared/library/songs.ts';
import type { ResolvedItem } from '../../../shared/show/showState.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useQuery } from '../../kit/useQuery.ts';
import styles from './ArrangementBar.module.css';
import { ArrangementBar } from './ArrangementBar.tsx';

/** The order of a song in Preview or on Live; a change is kept with the song at once. Nothing for other items. */
export const SongArrangement = ({ item }: Pick<ResolvedItem, 'item'>) => (item.type === 'song' ? <SongOrder songId={item.refId} /> : null);

function SongOrder({ songId }: { songId: string }) {
  const song = useQuery<Song | null>('songs', () => orv.songs.get(songId), [songId], null);
  const { once } = useOnce();
  // What stands under it does not jump when the song comes.
  if (song?.id !== songId) return <div className={styles.compact} />;
  return (
    <ArrangementBar
      compact
      sections={song.sections}
      arrangement={song.arrangement}
      onChange={(arrangement) => once(() => orv.songs.save({ ...song, arrangement }))}
    />
  );
}
