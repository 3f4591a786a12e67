import { useEffect, useState } from 'react';
import { pageAddress } from '../../../bridge/pageAddress.ts';
import type { Size } from '../../../shared/outputs/placePicture.ts';

/** Of the file itself, in its own pixels: the pictures that the studio keeps for drawing are smaller. Null until it is loaded. */
export function useNaturalSize(mediaUrl: string): Size | null {
  const [known, setKnown] = useState<{ mediaUrl: string; size: Size } | null>(null);
  useEffect(() => {
    const picture = new Image();
    picture.onload = () => setKnown({ mediaUrl, size: { w: picture.naturalWidth, h: picture.naturalHeight } });
    picture.src = pageAddress(mediaUrl);
    return () => {
      picture.onload = null;
      picture.removeAttribute('src');
    };
  }, [mediaUrl]);
  return known?.mediaUrl === mediaUrl ? known.size : null;
}
