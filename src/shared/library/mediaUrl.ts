/** Pages know every media file by such an address, and never see a path. */
export const mediaUrl = (id: string, fileName: string): string => `orv-media://lib/${id}/${encodeURIComponent(fileName)}`;
export const thumbUrl = (id: string): string => `orv-media://thumb/${id}/thumb.png`;

/** What an address names: a file of the library or its thumbnail, by its id, or a file outside the library by its token. */
export function readMediaUrl(address: string): { place: 'lib' | 'thumb' | 'file'; key: string } | null {
  const [, place, key] = /^orv-media:\/\/(lib|thumb|file)\/([a-z\d-]{1,64})\//i.exec(address) ?? [];
  if (!key || (place !== 'lib' && place !== 'thumb' && place !== 'file')) return null;
  return { place, key };
}

export function libraryIdOf(address: string): string | null {
  const found = readMediaUrl(address);
  return found?.place === 'lib' ? found.key : null;
}

/** The id of the file behind an address, as the sound mix knows it; one outside the library is known by its token. */
export function mediaIdOf(address: string): string | null {
  const found = readMediaUrl(address);
  return found?.place === 'file' ? `f-${found.key}` : libraryIdOf(address);
}
