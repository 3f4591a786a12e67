import { create } from 'zustand';
import { DEFAULT_SCRIPTURE_PANEL, type ScripturePanel } from '../../../shared/library/settings.ts';
import { actOk, useStudio } from '../../kit/studio.ts';

/** Where the pointer is while the operator drags the panel to a side. */
export const usePanelDrag = create<{ at: { x: number; y: number } | null }>()(() => ({ at: null }));

export const scripturePanel = (): ScripturePanel => useStudio.getState().state?.settings['workspace.scriptures'] ?? DEFAULT_SCRIPTURE_PANEL;

export const saveScripturePanel = (change: Partial<ScripturePanel>): Promise<boolean> =>
  actOk(() => orv.settings.set('workspace.scriptures', { ...scripturePanel(), ...change }));

/** A folded panel opens up; only one that shows its verses closes. */
export function toggleScripturePanel(): Promise<boolean> {
  const { open, collapsed } = scripturePanel();
  return saveScripturePanel(open && !collapsed ? { open: false } : { open: true, collapsed: false });
}

/** The half of the workspace that the pointer is over; null while the workspace is not there. */
export function sideAt(x: number): ScripturePanel['side'] | null {
  const dock = document.querySelector('[data-scripture-dock]')?.getBoundingClientRect();
  if (!dock) return null;
  return x < dock.left + dock.width / 2 ? 'left' : 'right';
}
