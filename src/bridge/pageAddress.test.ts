import { expect, test } from 'vitest';
import { pageAddress } from './pageAddress.ts';

const page = { pathname: '/k3y/outputs/index.html' };

test.each([
  ['orv-media://lib/a-1/A%20b.png', '/k3y/media/lib/a-1/A%20b.png'],
  ['orv-media://thumb/a-1/thumb.png', '/k3y/media/thumb/a-1/thumb.png'],
  ['orv-media://lib/a-1/file', '/k3y/media/lib/a-1/file'],
  ['https://example.org/a.mp4', 'https://example.org/a.mp4'],
  ['data:image/png;base64,AA', 'data:image/png;base64,AA'],
])('the page reads %s at %s', (url, address) => {
  expect(pageAddress(url, page)).toBe(address);
});

test('films come from many names, each always from the same', () => {
  const films = Array.from({ length: 40 }, (_, film) => pageAddress(`orv-media://lib/film-${film}/Film.MP4`, page));
  expect(films[0]).toMatch(/^http:\/\/m[0-7]\.localhost\/k3y\/media\/lib\/film-0\/Film\.MP4$/);
  expect(new Set(films.map((film) => new URL(film).host)).size).toBe(8);
  expect(pageAddress('orv-media://lib/film-0/Film.MP4', page)).toBe(films[0]);
});
