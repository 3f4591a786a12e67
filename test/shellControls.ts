import type { Page } from 'playwright-core';
import { vi } from 'vitest';

/**
 * Clicks on what the shell itself has drawn into the page, by its role and name: its menu, its dialogs. No selector reaches there, but a
 * screen reader does. Waits until it is there.
 */
export async function clickInShell(page: Page, role: string, name: string): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const find = async () => {
    const { nodes } = await session.send('Accessibility.getFullAXTree');
    const found = nodes.find((node) => node.role?.value === role && String(node.name?.value).startsWith(name));
    if (!found?.backendDOMNodeId) throw new Error(`The shell shows no ${role} "${name}"`);
    return (await session.send('DOM.getBoxModel', { backendNodeId: found.backendDOMNodeId })).model;
  };
  const model = await vi.waitFor(find, 10_000);
  const [left = 0, top = 0, , , right = 0, bottom = 0] = model.border;
  await page.mouse.click((left + right) / 2, (top + bottom) / 2);
}

export async function chooseInMenu(studio: Page, menu: string, entry: string): Promise<void> {
  await clickInShell(studio, 'menuitem', menu);
  await clickInShell(studio, 'menuitem', entry);
}

/** The program ends. Its page may be gone before the browser has said that the click arrived. */
export async function exitByMenu(studio: Page, menu = 'File', entry = 'Exit'): Promise<void> {
  const gone = studio.waitForEvent('close');
  await Promise.any([chooseInMenu(studio, menu, entry), gone]);
}
