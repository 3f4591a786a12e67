import type { Page } from 'playwright-core';

/** The operator does what opens the system's file dialog, and chooses these in it. */
export async function chooseFiles<T>(page: Page, opens: () => Promise<T>, files: string[]): Promise<T> {
  const dialog = page.waitForEvent('filechooser');
  const done = opens();
  await dialog;
  // The tool's own way of choosing would leave the page without the paths.
  const session = await page.context().newCDPSession(page);
  const { result } = await session.send('Runtime.evaluate', { expression: "document.querySelector('input[type=file]')" });
  await session.send('DOM.setFileInputFiles', { files, objectId: result.objectId ?? '' });
  return done;
}
