import type { ReactNode } from 'react';
import type { PlainKey } from '../../i18n/keys.ts';
import { LivePane } from '../live/LivePane.tsx';
import { TextPane } from '../live/TextPane.tsx';
import { NotYet } from './NotYet.tsx';

interface PaneEntry {
  /** Its name when it cannot be drawn. */
  label: PlainKey;
  /** `large` is the Live pane of the layout that is made around it. */
  draw(large: boolean): ReactNode;
}
export type PaneName = 'service' | 'preview' | 'live' | 'resources' | 'contiguous';

/** What the other folders give the workspace to show. */
export const PANES: Record<PaneName, PaneEntry> = {
  service: { label: 'servicePane.label', draw: () => <NotYet label="servicePane.label" /> },
  preview: { label: 'preview.label', draw: () => <NotYet label="preview.label" /> },
  live: { label: 'live.label', draw: () => <LivePane /> },
  resources: { label: 'resources.label', draw: () => <TextPane /> },
  contiguous: { label: 'workspace.serviceSlides', draw: () => <NotYet label="workspace.serviceSlides" /> },
};
