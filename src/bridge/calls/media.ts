import type { MediaItem, MediaProbe, MediaSettings, MediaUsage } from '../../shared/library/media.ts';
import type { MediaKind } from '../../shared/library/mediaKinds.ts';

/** A file outside the library. Its address can be shown until the program ends. */
export interface OutsideFile {
  mediaUrl: string;
  name: string;
}

export interface MediaCalls {
  /** The operator chooses a file to be shown at once; null when he does not. */
  'media.pick'(kind: 'image' | 'video'): OutsideFile | null;
  /** The path is that of a picture or film which was dropped on the studio. */
  'media.registerDropped'(path: string): OutsideFile & { kind: MediaKind };
  /** The newest first, at most 1,000. */
  'media.list'(query?: string, kind?: MediaKind | null): MediaItem[];
  /** Those of them that are in the library, however many there are; of a longer list the first 500. */
  'media.get'(ids: string[]): MediaItem[];
  /** Without paths the operator chooses the files. Fails only when none of them could be brought in. */
  'media.import'(paths?: string[]): MediaItem[];
  'media.update'(id: string, settings: MediaSettings): void;
  'media.rename'(id: string, name: string): void;
  /** What deleting them would affect. */
  'media.usage'(ids: string[]): MediaUsage;
  /** The files themselves stay until the clean-up. */
  'media.remove'(id: string): void;
  'media.removeMany'(ids: string[]): void;
  /** The studio has measured the file. */
  'media.probed'(id: string, probe: MediaProbe): void;
  /** 600 bars from 0 to 100 for the sound of a library file; null where it cannot be measured. */
  'media.waveform'(mediaUrl: string): number[] | null;
}
