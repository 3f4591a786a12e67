import { mediaKind } from '../shared/library/mediaKinds.ts';
import { readMediaUrl } from '../shared/library/mediaUrl.ts';

/** The names that serve films and sounds beside the page's own. */
const MEDIA_NAMES = 8;

/**
 * Where this page finds what the library calls `orv-media://…`; to be asked wherever such an address meets the page: `src`, `fetch`,
 * `url(…)`. Other addresses stay as they are. The browser opens six connections to a name and a half-loaded film keeps its own, so films
 * and sounds are spread over other names; an element that shows them needs `crossorigin="anonymous"`, or they cannot be drawn or measured.
 */
export function pageAddress(url: string, { pathname }: Pick<Location, 'pathname'> = location): string {
  if (!readMediaUrl(url)) return url;
  const path = `${ownPath(pathname)}/media/${url.slice('orv-media://'.length)}`;
  const kind = mediaKind(url);
  return kind === 'video' || kind === 'audio' ? `http://m${hash(url) % MEDIA_NAMES}.localhost${path}` : path;
}

/** Where this page opens a socket with a token that it got on `livePort`. */
export const picturesAddress = (token: string, { host, pathname }: Pick<Location, 'host' | 'pathname'> = location): string =>
  `ws://${host}${ownPath(pathname)}/pictures?${token}`;

/** The first part is the key that this run's pages share. */
const ownPath = (pathname: string): string => pathname.slice(0, pathname.indexOf('/', 1));

function hash(text: string): number {
  let sum = 0;
  for (let i = 0; i < text.length; i++) sum = (sum * 31 + text.charCodeAt(i)) >>> 0;
  return sum;
}
