import type { IncomingMessage } from 'node:http';

export interface RequestTarget {
  /** As it was sent, with its escapes. */
  path: string;
  query: URLSearchParams;
}

/** What is asked for. Taken apart by hand: a path such as `//name` is no address of another computer here. */
export function requestTarget({ url = '' }: Pick<IncomingMessage, 'url'>): RequestTarget {
  const [path = '', ...query] = url.split('?');
  return { path, query: new URLSearchParams(query.join('?')) };
}
