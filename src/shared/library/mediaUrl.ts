/** The id of the file behind an `orv-media:` address; one outside the library is known by its token. */
export function mediaIdOf(address: string): string | null {
  const [, place, id] = /^orv-media:\/\/(lib|file)\/([a-z\d-]{1,64})(?:\/|$)/i.exec(address) ?? [];
  if (!id) return null;
  return place === 'file' ? `f-${id}` : id;
}
