import type { ComponentProps } from 'react';
import { FileGrid } from '../../kit/media/FileGrid.tsx';
import styles from './FileChoice.module.css';

/** The pictures or films of the library, in a place of their own that they scroll in: there may be hundreds. */
export const FileChoice = (props: ComponentProps<typeof FileGrid>) => (
  <div className={`scroll ${styles.files}`}>
    <FileGrid {...props} />
  </div>
);
