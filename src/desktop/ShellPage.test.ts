/*
 * Checks that a ShellPage ended before anything was loaded still reports 'gone', with the status
 * 'killed'.
 */
import { expect, test } from 'vitest';
import { PageSockets } from './PageSockets.ts';
import { ShellPage } from './ShellPage.ts';

test('a page that is ended before it has started is gone, so that its guard loads the next one', async () => {
  const page = new ShellPage('http://o-hall.localhost/', {
    sockets: new PageSockets({ logError() {} }),
    load() {},
    takeOut() {},
    onGone() {},
  });
  // Listens before `end` is called, so the event is caught even if it comes at once.
  const gone = new Promise((resolve) => page.on('gone', resolve));
  page.end();
  expect(await gone).toBe('killed');
});
