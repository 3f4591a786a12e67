import { useLayoutEffect } from 'react';
import type { MediaItem } from '../../../shared/library/media.ts';
import { useRoving } from '../lists/useRoving.ts';
import styles from './FileGrid.module.css';
import { FilePicture } from './FilePicture.tsx';

interface FileGridProps {
  /** For screen readers. */
  label: string;
  files: readonly MediaItem[];
  /** The id of the file that is in use; null is `none`. */
  chosen?: string | null | undefined;
  /** The first tile, which takes no file. */
  none?: string;
  /** Null for `none`. */
  onChoose: (file: MediaItem | null) => void;
  /** It has just been opened to choose from it. */
  takesFocus?: boolean;
}

/** Pictures or films of the library to choose from. One stop of the Tab key, walked with the arrow keys. */
export function FileGrid({ label, files, chosen, none, onChoose, takesFocus = false }: FileGridProps) {
  const tiles = none === undefined ? files : [null, ...files];
  const current = tiles.findIndex((file) => chosen !== undefined && (file?.id ?? null) === chosen);
  const roving = useRoving(tiles.length, current === -1 ? null : current, 'grid');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it comes onto the page
  useLayoutEffect(() => {
    if (takesFocus) roving.focusItem(roving.active);
  }, []);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a group of buttons, which needs no fieldset
    <div ref={roving.ref} role="group" aria-label={label} className={styles.grid} onKeyDown={roving.onKeyDown}>
      {tiles.map((file, index) => (
        <button
          key={file?.id ?? ''}
          type="button"
          className={styles.tile}
          title={file?.fileName ?? none}
          aria-label={file?.fileName ?? none}
          aria-pressed={index === current}
          data-i18n-skip={file !== null || undefined}
          {...roving.item(index)}
          onClick={() => onChoose(file)}
        >
          {file ? <FilePicture file={file} /> : none}
        </button>
      ))}
    </div>
  );
}
