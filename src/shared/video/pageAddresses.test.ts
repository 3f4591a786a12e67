/*
 * Fixes what a typed text becomes, an address, a web search or null, and which film addresses turn
 * into those of an embedded player.
 */
import { expect, test } from 'vitest';
import { addressFor, embedUrl } from './pageAddresses.ts';

const search = (words: string) => `https://www.google.com/search?q=${words}`;

// A host with a dot or a port, or exactly `localhost`, gets https unless http is typed; other
// words are searched for. Schemes such as `file:` and `javascript:` give null rather than a
// search.
test.each([
  ['example.org', 'https://example.org/'],
  ['  HTTP://Example.ORG/a b ', 'http://example.org/a%20b'],
  ['example.org:8080/x', 'https://example.org:8080/x'],
  ['localhost:3000', 'https://localhost:3000/'],
  ['10.0.0.5:81/a?b', 'https://10.0.0.5:81/a?b'],
  ['localhosts', search('localhosts')],
  ['John 3:16', search('John%203%3A16')],
  ['amazing', search('amazing')],
  ['a.b c.org', search('a.b%20c.org')],
  ['mailto:a@example.org', null],
  ['file:///etc/passwd', null],
  ['javascript:alert(1)', null],
  ['https://', null],
  [' ', null],
])('typed: %s', (typed, address) => {
  expect(addressFor(typed)).toBe(address);
});

const player = 'autoplay=1&controls=0&rel=0&modestbranding=1&playsinline=1';
const film = `https://www.youtube.com/embed/dQw4w9WgXcQ?${player}`;

// The various forms of a film's address lead to one player, and a start time in seconds is carried
// over as `start`. An address without a film's id, or on another host, stays as it is.
test.each([
  ['https://www.youtube.com/watch?v=dQw4w9WgXcQ&t=90s', `${film}&start=90`],
  ['https://m.youtube.com/watch?v=dQw4w9WgXcQ&t=1m30s', film],
  ['https://youtu.be/dQw4w9WgXcQ?t=5', `${film}&start=5`],
  ['https://youtube.com/live/dQw4w9WgXcQ', film],
  ['https://youtube.com/shorts/dQw4w9WgXcQ/', film],
  ['https://youtube.com/watch?v=short', 'https://youtube.com/watch?v=short'],
  ['https://youtube.com/playlist?list=dQw4w9WgXcQ', 'https://youtube.com/playlist?list=dQw4w9WgXcQ'],
  ['https://example.org/watch?v=dQw4w9WgXcQ', 'https://example.org/watch?v=dQw4w9WgXcQ'],
])('a film: %s', (address, shown) => {
  expect(embedUrl(address)).toBe(shown);
});
