import { openChurch } from './church.ts';
import { openStudio } from './openStudio.ts';
import { emptyFolder } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

/** The studio of the sample church, with its Sunday open. */
export async function openChurchStudio() {
  const folder = emptyFolder();
  (await openChurch(folder, new TestClock())).close();
  const studio = await openStudio(folder);
  await studio.page.getByRole('main').waitFor();
  return { ...studio, folder };
}
