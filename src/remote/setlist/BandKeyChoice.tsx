import { MAJOR_KEYS, MINOR_KEYS, parseKey } from '../../shared/library/musicKeys.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './BandKeyChoice.module.css';

interface Given {
  /** The key in which the song is written. */
  written: string;
  /** Null while the band plays it as it is written. */
  chosen: string | null;
  onChoose(key: string | null): void;
}

/** For the whole band. It shows what the computer says, not what was tapped. */
export function BandKeyChoice({ written, chosen, onChoose }: Given) {
  const t = useT();
  const current = chosen ?? written;
  const keys = parseKey(written)?.minor ? MINOR_KEYS : MAJOR_KEYS;
  return (
    <label>
      <span className="quiet">{t('setlist.bandKey')}</span>
      <select className={styles.keys} value={current} onChange={({ target }) => onChoose(target.value === written ? null : target.value)}>
        {/* The studio offers more names for a key, and both modes. */}
        {!keys.includes(current) && <option>{current}</option>}
        {keys.map((key) => (
          <option key={key}>{key}</option>
        ))}
      </select>
    </label>
  );
}
