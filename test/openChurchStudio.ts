import { openChurch } from './church.ts';
import { openStudio, type StudioWanted } from './openStudio.ts';
import { emptyFolder } from './startProgram.ts';
import { TestClock } from './TestClock.ts';

/** The studio of the sample church, with its Sunday open. `fill` puts more into its library. */
export async function openChurchStudio(
  fill = (_church: Awaited<ReturnType<typeof openChurch>>): void => {},
  wanted?: StudioWanted,
  environment?: NodeJS.ProcessEnv,
) {
  const folder = emptyFolder();
  const church = await openChurch(folder, new TestClock());
  fill(church);
  church.close();
  const studio = await openStudio(folder, environment, wanted);
  await studio.page.getByRole('main').waitFor();
  return { ...studio, folder };
}
