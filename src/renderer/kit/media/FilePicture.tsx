import { useState } from 'react';
import { pageAddress } from '../../../bridge/pageAddress.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { Icon } from '../look/Icon.tsx';
import styles from './FilePicture.module.css';

/** What a file of the library looks like, in a small place; the sign of its kind where there is no picture of it. */
export function FilePicture({ file: { kind, url, thumbUrl, missing, width } }: { file: MediaItem }) {
  const [unread, setUnread] = useState<string>();
  // One that is not measured yet soon has a thumbnail: dozens of photos in full size would hold up the studio until then.
  const address = thumbUrl ?? (kind === 'image' && !missing && width !== null ? url : null);
  if (!address || address === unread) return <Icon name={kind} className={styles.sign} />;
  return (
    <img
      className={styles.picture}
      src={pageAddress(address)}
      alt=""
      loading="lazy"
      decoding="async"
      draggable={false}
      onError={() => setUnread(address)}
    />
  );
}
