import { expect, test } from 'vitest';
import { emptyFrame, type FrameFormat } from '../../shared/video/liveFrame.ts';
import { halved } from './SharedPicture.ts';

test.each<[string, FrameFormat, number, number, number[], number[]]>([
  ['colours by pixel', 'BGRX', 2, 2, [0, 10, 20, 9, 4, 10, 20, 9, 8, 10, 20, 9, 12, 10, 20, 9], [6, 10, 20, 9]],
  ['brightness and colours apart', 'I420', 4, 2, [0, 4, 1, 1, 8, 12, 1, 1, 50, 70, 90, 110], [6, 1, 60, 100]],
])('a picture is halved: %s', (_what, fourCC, width, height, data, half) => {
  const frame = emptyFrame(width, height, fourCC, data.length);
  frame.data.set(data);
  const small = halved(frame);
  expect([small.width, small.height, [...small.data]]).toEqual([width / 2, height / 2, half]);
});
