/*
 * Lists the tabs of the resources pane as one constant table that pairs an id and a label key with
 * the component to render. The table is checked against the shape declared here without being
 * widened to it, so the literal ids survive in the type derived from it. A new entry therefore
 * reaches that type by itself.
 */
import type { ComponentType } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { AutomationTab } from '../automation/AutomationTab.tsx';
import { ChannelsTab } from '../channels/ChannelsTab.tsx';
import { ExtrasTab } from '../extras/ExtrasTab.tsx';
import { LowerThirdsTab } from '../lowerThirds/LowerThirdsTab.tsx';
import { ScriptureTab } from '../scripture/ScriptureTab.tsx';
import { ThemesTab } from '../themes/ThemesTab.tsx';
import { LiveInputsTab } from './LiveInputsTab.tsx';
import { MediaTab } from './MediaTab.tsx';
import { PresentationsTab } from './PresentationsTab.tsx';
import { SongsTab } from './SongsTab.tsx';

interface Tab {
  id: string;
  label: PlainKey;
  /** What it held goes when another tab is chosen. */
  Panel: ComponentType;
}
/**
 * One whole entry of the table, not merely its id. The type may stand above the constant, since
 * only its type is used here and nothing is read at run time.
 */
export type ResourceTab = (typeof RESOURCE_TABS)[number];

/** In the order of the strip. */
export const RESOURCE_TABS = [
  { id: 'songs', label: 'resources.tabSongs', Panel: SongsTab },
  { id: 'scripture', label: 'resources.tabScripture', Panel: ScriptureTab },
  { id: 'media', label: 'resources.tabMedia', Panel: MediaTab },
  { id: 'live', label: 'resources.tabLive', Panel: LiveInputsTab },
  { id: 'presentations', label: 'resources.tabPresentations', Panel: PresentationsTab },
  { id: 'themes', label: 'resources.tabThemes', Panel: ThemesTab },
  { id: 'extras', label: 'resources.tabExtras', Panel: ExtrasTab },
  { id: 'lowerThirds', label: 'resources.tabLowerThirds', Panel: LowerThirdsTab },
  { id: 'channels', label: 'resources.tabChannels', Panel: ChannelsTab },
  { id: 'automation', label: 'automation.tab', Panel: AutomationTab },
] as const satisfies readonly Tab[];
