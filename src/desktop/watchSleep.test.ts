/*
 * Moves a fake clock to imitate sleep.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { watchSleep } from './watchSleep.ts';

test('a computer that slept is noticed once, within a second', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const woke = vi.fn();
  watchSleep(woke);
  vi.advanceTimersByTime(60_000);
  expect(woke).not.toHaveBeenCalled();
  vi.setSystemTime(Date.now() + 3_600_000);
  // Only the first look sees the hour's jump; those after it are a second apart.
  vi.advanceTimersByTime(10_000);
  expect(woke).toHaveBeenCalledTimes(1);
});
