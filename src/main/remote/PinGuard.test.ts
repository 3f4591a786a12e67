/*
 * Checks both limits of the guard, for one address and for all together, on a clock that moves
 * only when told to, and then which PINs count as equal.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { PinGuard } from './PinGuard.ts';

function makeGuard(pin = '012345') {
  const clock = new TestClock();
  const warnings: string[] = [];
  return { clock, warnings, guard: new PinGuard({ clock, log: { warn: (line) => warnings.push(line) }, pin: () => pin }) };
}

test('an address is not heard for a minute after five wrong PINs within one', () => {
  const { clock, guard } = makeGuard();
  // Takes the second on the clock, not a pause: the time moves by what is missing.
  const guessAt = (second: number, pin = '000000') => {
    clock.pass(second * 1000 - clock.now());
    return guard.check('phone', pin);
  };

  // The first two are a minute old when the fifth one comes.
  expect([0, 10, 20, 30, 70, 75, 79].map((second) => guessAt(second))).toEqual(Array(7).fill('wrong'));
  // At 79 the tries of 20, 30, 70, 75 and 79 count, so the block lasts until 139, and 138 is still
  // within it.
  expect(guessAt(138, '012345')).toBe('blocked');
  expect(guard.check('another phone', '012345')).toBe('right');
  expect(guessAt(139, '012345')).toBe('right');
});

test('one computer that takes many addresses tries thirty PINs a minute, and the log says so once', () => {
  const { clock, warnings, guard } = makeGuard();
  // Each address tries once a round, so only the common limit can stop them.
  const compared = () =>
    Array.from({ length: 250 }, (_, n) => guard.check(`192.168.1.${n}`, '999999')).filter((found) => found === 'wrong');

  expect([compared().length, compared().length, guard.check('phone', '012345')]).toEqual([30, 0, 'blocked']);
  expect(warnings).toHaveLength(1);
  clock.pass(60_000);
  expect(guard.check('phone', '012345')).toBe('right');
});

test.each([
  ['12345', '012345'],
  ['0123456', '012345'],
  ['01234５', '012345'],
  ['', ''],
])('"%s" does not open "%s"', (given, pin) => {
  // The PIN is compared as text: a lost leading zero or a full-width digit makes it wrong.
  expect(makeGuard(pin).guard.check('phone', given)).toBe('wrong');
});
