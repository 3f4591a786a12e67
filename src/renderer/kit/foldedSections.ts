import type { ItemDescription } from '../../shared/library/itemDescriptions.ts';
import { announce } from './speech/announce.ts';
import { actOk, useStudio } from './studio.ts';
import { getT } from './useT.ts';

const NONE: readonly string[] = [];

/** The ids of folded headings, of other services as well. */
export const useFolded = (): readonly string[] => useStudio(({ state }) => state?.settings['workspace.collapsedSections']) ?? NONE;

export const setFolded = (ids: readonly string[]): Promise<boolean> =>
  actOk(() => orv.settings.set('workspace.collapsedSections', [...new Set(ids)]));

/** Turns a heading's section over, or brings it to the state that is wished for. */
export async function toggleSection({ item: { id }, title }: ItemDescription, open?: boolean): Promise<void> {
  const folded = useStudio.getState().state?.settings['workspace.collapsedSections'] ?? NONE;
  const opens = folded.includes(id);
  if (open === !opens) return;
  if (!(await setFolded(opens ? folded.filter((other) => other !== id) : [...folded, id]))) return;
  announce(getT()(opens ? 'announce.sectionExpanded' : 'announce.sectionCollapsed', { title }));
}
