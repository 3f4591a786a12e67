/*
 * Drives PageTheme with fake timers and a changeable system theme, and records each theme it
 * reports.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { PageTheme } from './PageTheme.ts';

test('the pages follow the system while the operator wants that, and no late answer turns them back', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let system: 'dark' | 'light' = 'light';
  const told: string[] = [];
  const theme = new PageTheme({ system: async () => system, onChange: () => told.push(theme.now) });

  theme.set('system');
  await vi.advanceTimersByTimeAsync(20_000);
  system = 'dark';
  await vi.advanceTimersByTimeAsync(5000);
  system = 'light';
  // This starts a look but does not let its answer arrive. The wish turns to dark first, so the
  // late 'light' is dropped, and as dark already shows, nothing more is told.
  vi.advanceTimersToNextTimer();
  theme.set('dark');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(told).toEqual(['light', 'dark']);
});
