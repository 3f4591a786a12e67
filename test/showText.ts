import type { Page } from 'playwright-core';

/** The operator opens the editor of a layer in the settings; answers the dialog. */
export async function openLayer(page: Page, name: string) {
  await page.getByRole('button', { name: 'Settings' }).click();
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  await dialog.getByRole('button', { name: 'Layers', exact: true }).click();
  const layer = dialog.getByRole('listitem', { name });
  await layer.getByRole('button', { name: /^(Set|Change)…$/ }).click();
  return { dialog, layer };
}

/** A text of his own over the slide's place. */
export async function showText(page: Page, text: string): Promise<void> {
  const { layer } = await openLayer(page, 'Slide');
  await layer.getByRole('textbox', { name: 'Text' }).fill(text);
  await layer.getByRole('button', { name: 'Show' }).click();
  await layer.getByText(`“${text}”`).waitFor();
  await page.keyboard.press('Escape');
}
