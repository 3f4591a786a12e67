import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { LiveInputs } from './LiveInputs.ts';

function openInputs(available = true) {
  const children: EventEmitter[] = [];
  const ndi = { available, message: '' };
  const inputs = new LiveInputs({
    clock: new TestClock(),
    log: { write() {}, error() {} },
    casts: { list: () => [], has: (id) => id === 'phone' },
    ndi: {
      status: () => ndi,
      giveUp(why) {
        Object.assign(ndi, { available: false, message: why });
      },
    },
    startNdi() {
      const child = new EventEmitter();
      children.push(child);
      // biome-ignore lint/plugin: all that is needed of a process here
      return child as never;
    },
    onChange() {},
    openPictures() {},
  });
  return { inputs, children, ndi };
}

test.each([
  ['device', 'x'.repeat(200), true, true],
  ['device', 'x'.repeat(201), true, false],
  ['device', '', true, false],
  ['ndi', 'BOOTH (Not there yet)', true, true],
  ['ndi', 'BOOTH (Cam)', false, false],
  ['ndi', '', true, false],
  ['cast', 'phone', false, true],
  ['cast', 'gone', true, false],
] as const)('a layer takes %s %.25s (NDI: %s): %s', (source, id, available, taken) => {
  expect(openInputs(available).inputs.exists(source, id)).toBe(taken);
});

test('a process that ends again and again stays away, and the operator reads why there is no NDI', () => {
  const { inputs, children, ndi } = openInputs();
  inputs.start();
  children[0]?.emit('message', { news: { kind: 'sources', names: ['BOOTH (Cam)'] } });
  for (let n = 0; n < 3; n++) children[n]?.emit('exit', null, 'SIGSEGV');
  expect([children.length, inputs.list().length, ndi.available]).toEqual([4, 1, true]);
  children[3]?.emit('exit', null, 'SIGSEGV');
  inputs.start();
  expect([children.length, inputs.list(), ndi]).toEqual([4, [], { available: false, message: 'SIGSEGV' }]);
});
