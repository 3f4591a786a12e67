import { DEFAULT_SCRIPTURE_PANEL } from '../../shared/library/settings.ts';
import { actOk } from './studio.ts';

/** Gives all panes their first sizes and puts the scriptures back among the resources; false when that was refused. */
export const resetWorkspaceLayout = (): Promise<boolean> =>
  actOk(async () => {
    await orv.settings.set('workspace.sizes', {});
    await orv.settings.set('workspace.scriptures', DEFAULT_SCRIPTURE_PANEL);
  });
