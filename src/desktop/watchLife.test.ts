/*
 * Runs watchLife on fake time, with a mocked ask as the whole session.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Session } from './Session.ts';
import { watchLife } from './watchLife.ts';

test('a page whose process ended while it was asked does not hang, and is watched again when it is back', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const ask = vi.fn<() => Promise<unknown>>().mockRejectedValueOnce(new Error('Target crashed')).mockResolvedValue({});
  const onHung = vi.fn();
  // biome-ignore lint/plugin: all that is used of a session
  onTestFinished(watchLife({ ask } as unknown as Session, onHung, () => {}));
  await vi.advanceTimersByTimeAsync(6000);
  expect(onHung).not.toHaveBeenCalled();

  // Asked at 7 seconds and never answered, the page counts as hung at 9; the look at 10 does not
  // tell it again.
  ask.mockReturnValue(new Promise(() => {}));
  await vi.advanceTimersByTimeAsync(4000);
  expect(onHung).toHaveBeenCalledOnce();
});
