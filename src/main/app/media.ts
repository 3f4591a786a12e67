import { join } from 'node:path';
import type { MediaTrashNeeds } from '../backup/MediaTrash.ts';
import type { MediaRegistryNeeds } from '../library/MediaRegistry.ts';
import type { MediaRepoNeeds } from '../library/MediaRepo.ts';
import { libraryFolder } from './library.ts';
import type { Parts } from './parts.ts';

const mediaFolder = (parts: Parts) => join(libraryFolder(parts), 'media');

export const mediaTrashNeeds = (parts: Parts): MediaTrashNeeds => ({
  folder: join(libraryFolder(parts), 'media-trash'),
  mediaFolder: mediaFolder(parts),
  now: () => parts.clock.now(),
});

export const mediaNeeds = (parts: Parts): MediaRepoNeeds => ({ db: parts.db, folder: mediaFolder(parts), clock: parts.clock });

export const mediaRegistryNeeds = ({ media }: Parts): MediaRegistryNeeds => ({
  pathOf: (id) => media.pathOf(id),
  thumbnailOf: (id) => media.thumbnailOf(id),
});
