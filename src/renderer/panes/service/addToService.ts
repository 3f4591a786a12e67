import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { act, notify, setAddTarget, useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { plain, sectionEnd } from './sections.ts';

/** What every item begins with that the studio makes. */
export const BASE = { themeId: null, advanceEverySec: null } as const;

/** Where new items go: after the section that the operator chose for them, or null for the end of the service. */
export function addIndex(): number | null {
  const { state, addTarget } = useStudio.getState();
  const rows = plain(state?.service?.items ?? []);
  if (addTarget === null) return null;
  if (rows.some(({ id }) => id === addTarget)) return sectionEnd(rows, addTarget);
  // Somebody has removed that section.
  setAddTarget(null);
  return null;
}

export async function addToService(draft: ItemDraft, title: string): Promise<void> {
  const id = await act(() => orv.services.addItem(draft, addIndex()));
  if (id) notify(getT()('resources.addedToService', { title }));
}

export async function addAllToService(drafts: ItemDraft[]): Promise<void> {
  const ids = await act(() => orv.services.addItems(drafts, addIndex()));
  if (ids?.length) notify(getT()('workspace.addedCount', { count: ids.length }));
}
