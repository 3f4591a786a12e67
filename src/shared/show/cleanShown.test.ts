import { expect, test } from 'vitest';
import { cleanShown } from './cleanShown.ts';

const box = { x: 0, y: 0, w: 400, h: 200 };
const image = (mediaUrl: unknown) => ({ id: 'a', type: 'image', box, mediaUrl, fit: 'cover' });

test.each([
  null,
  { kind: 'hologram' },
  { kind: 'slide' },
  { kind: 'countdown', endsAt: 'soon' },
  { kind: 'web', url: 'file:///etc/passwd' },
  { kind: 'image', mediaUrl: 'https://www.example.org/a.png', name: 'a.png' },
  { kind: 'video', mediaUrl: 'orv-media://thumb/film/thumb.png', name: 'film' },
  { kind: 'message', text: ' ' },
])('a layer on which another version has %j stays empty', (content) => {
  expect(cleanShown(content)).toBeNull();
});

test('of a slide of another version all that is known here is shown', () => {
  const elements = [
    { type: 'star' },
    image('javascript:0'),
    image('orv-media://lib/lake/lake.jpg'),
    { type: 'text', text: 7, box: 'wide' },
  ];
  expect(cleanShown({ kind: 'slide', slide: { elements, transition: { type: 'spin' } } })).toMatchObject({
    slide: {
      elements: [
        { type: 'image', mediaUrl: 'orv-media://lib/lake/lake.jpg', box },
        { type: 'text', text: '', box: { w: 400 } },
      ],
      transition: { type: 'fade' },
    },
  });
});
