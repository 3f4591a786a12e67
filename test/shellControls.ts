import type { Page } from 'playwright-core';

/**
 * Clicks on what the shell itself has drawn into the page, by its role and name: its menu, its dialogs. No selector reaches there, but a
 * screen reader does.
 */
export async function clickInShell(page: Page, role: string, name: string): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  const found = nodes.find((node) => node.role?.value === role && String(node.name?.value).startsWith(name));
  if (!found?.backendDOMNodeId) throw new Error(`The shell shows no ${role} "${name}"`);
  const { model } = await session.send('DOM.getBoxModel', { backendNodeId: found.backendDOMNodeId });
  const [left = 0, top = 0, , , right = 0, bottom = 0] = model.border;
  await page.mouse.click((left + right) / 2, (top + bottom) / 2);
}
