import { type ReactNode, useState } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { FileName } from '../../kit/media/FileName.tsx';
import styles from './ExtrasTab.module.css';

interface Picked {
  files: readonly MediaItem[];
  /** In the order in which they were ticked. */
  ids: string[];
  toggle(id: string): void;
}

/** Of those that can be played; one that leaves the library is no longer picked. */
export function usePicked(listed: readonly MediaItem[]): Picked {
  const files = listed.filter(({ missing, unshowable }) => !missing && !unshowable);
  const [ticked, setTicked] = useState<readonly string[]>([]);
  return {
    files,
    ids: ticked.filter((id) => files.some((file) => file.id === id)),
    toggle: (id) => setTicked(ticked.includes(id) ? ticked.filter((other) => other !== id) : [...ticked, id]),
  };
}

interface PickListProps {
  title: string;
  hint: string;
  /** What stands there when the library has none. */
  empty: string;
  picked: Picked;
  /** How they are played. */
  children: ReactNode;
}

/** Files of the library, to be ticked in the order in which they come. */
export const PickList = ({ title, hint, empty, picked: { files, ids, toggle }, children }: PickListProps) => (
  <section className={styles.picks} aria-label={title}>
    <header>
      <h4>{title}</h4>
      {children}
    </header>
    <p className="hint">{hint}</p>
    {files.length === 0 && <p>{empty}</p>}
    <ul className="scroll">
      {files.map(({ id, fileName }) => {
        const place = ids.indexOf(id) + 1;
        return (
          <li key={id} title={fileName} data-i18n-skip>
            <Check aria-label={place ? `${fileName}, ${place}` : fileName} checked={place > 0} onChange={() => toggle(id)}>
              <FileName name={fileName} />
              {place > 0 && <span className="badge">{place}</span>}
            </Check>
          </li>
        );
      })}
    </ul>
  </section>
);
