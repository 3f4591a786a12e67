import { DEFAULT_SCRIPTURE_PANEL } from '../../shared/library/settings.ts';
import { actOk, notify } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';

/** Gives all panes their first sizes and puts the scriptures back among the resources. */
export async function resetWorkspaceLayout(): Promise<void> {
  const done = await actOk(async () => {
    await orv.settings.set('workspace.sizes', {});
    await orv.settings.set('workspace.scriptures', DEFAULT_SCRIPTURE_PANEL);
  });
  if (done) notify(getT()('palette.resetLayoutDone'));
}
