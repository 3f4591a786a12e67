import { cleanLink } from '../library/webAddress.ts';

/** Pages and the main process both have it. */
declare const URL: {
  new (
    address: string,
  ): {
    readonly hostname: string;
    readonly pathname: string;
    readonly searchParams: { get(name: string): string | null };
  };
  canParse(address: string): boolean;
};
declare const URLSearchParams: { new (query: Record<string, string>): { toString(): string } };

const SEARCH = 'https://www.google.com/search';
/** `mailto:`, `file:` and the like, but not a host with its port. */
const OTHER_SCHEME = /^(?!localhost:\d)[a-z][a-z\d+.-]*:(?!\d)/i;
const PORT = String.raw`(?::\d+)?(?=$|[/?#])`;
const HOST = new RegExp(String.raw`^(?:[^\s/?#:@]+\.[a-z]{2,}(?=$|[/?#:])|localhost${PORT}|\d{1,3}(?:\.\d{1,3}){3}${PORT})`, 'i');

/** Where the operator wants to go who types this: an address, or words to search for. Null for what is neither. */
export function addressFor(typed: string): string | null {
  const text = typed.trim();
  if (!text) return null;
  if (/^https?:\/\//i.test(text)) return cleanLink(text);
  if (OTHER_SCHEME.test(text)) return null;
  if (!/\s/.test(text) && HOST.test(text)) return cleanLink(`https://${text}`);
  return `${SEARCH}?q=${encodeURIComponent(text)}`;
}

const VIDEO_SITE = 'youtube.com';
const VIDEO_LINKS = 'youtu.be';
const VIDEO_ID = /^[\w-]{6,20}$/;

/** A film of the video site fills the page, without what stands around it. Other addresses stay as they are. */
export function embedUrl(address: string): string {
  if (!URL.canParse(address)) return address;
  const { hostname, pathname, searchParams } = new URL(address);
  const id = filmId(hostname.replace(/^(?:www|m)\./, ''), pathname, searchParams.get('v')) ?? '';
  if (!VIDEO_ID.test(id)) return address;
  const start = searchParams.get('t')?.replace(/s$/, '') ?? '';
  const player = { autoplay: '1', controls: '0', rel: '0', modestbranding: '1', playsinline: '1', ...(/^\d+$/.test(start) && { start }) };
  return `https://www.${VIDEO_SITE}/embed/${id}?${new URLSearchParams(player)}`;
}

function filmId(host: string, path: string, watched: string | null): string | null {
  if (host === VIDEO_LINKS) return path.slice(1);
  if (host !== VIDEO_SITE) return null;
  if (path === '/watch') return watched;
  const [, kind, id = null] = path.split('/');
  return kind === 'live' || kind === 'shorts' ? id : null;
}
