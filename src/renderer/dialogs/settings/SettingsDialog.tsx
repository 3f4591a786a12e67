/*
 * Shows the settings as a modal with a list of tabs on one side and the panel of the current tab
 * on the other. Which tab is current is not kept here but comes in as a prop; a click on a tab
 * asks for the settings dialog again with another id. One table feeds both the list and the panel,
 * so the two can't disagree. Closing goes through close, which first leaves the field being
 * edited.
 */
import type { ComponentType } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import type { SettingsTab } from '../../kit/dialogRequest.ts';
import { leaveField, noFieldOpen } from '../../kit/fields/openField.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { open, showDialog } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { AppearancePanel } from './AppearancePanel.tsx';
import { AiPanel } from './ai/AiPanel.tsx';
import { LanguagePanel } from './LanguagePanel.tsx';
import { LibraryTab } from './LibraryTab.tsx';
import { LayersPanel } from './layers/LayersPanel.tsx';
import { MidiTab } from './midi/MidiTab.tsx';
import { OutputsPanel } from './outputs/OutputsPanel.tsx';
import { ProductionTab } from './ProductionTab.tsx';
import { RemoteTab } from './remote/RemoteTab.tsx';
import styles from './SettingsDialog.module.css';

/**
 * The order here is the order of the buttons. A new tab needs just a row, with a panel that takes
 * no props.
 */
const TABS: readonly { id: SettingsTab; label: PlainKey; Panel: ComponentType }[] = [
  { id: 'outputs', label: 'settings.tabOutputs', Panel: OutputsPanel },
  { id: 'layers', label: 'settings.tabLayers', Panel: LayersPanel },
  { id: 'production', label: 'settings.tabProduction', Panel: ProductionTab },
  { id: 'ai', label: 'settings.tabAi', Panel: AiPanel },
  { id: 'remote', label: 'settings.tabRemote', Panel: RemoteTab },
  { id: 'midi', label: 'settings.tabMidi', Panel: MidiTab },
  { id: 'library', label: 'settings.tabLibrary', Panel: LibraryTab },
  { id: 'appearance', label: 'settings.tabAppearance', Panel: AppearancePanel },
  { id: 'language', label: 'settings.tabLanguage', Panel: LanguagePanel },
];

/**
 * The panel's wrapper is keyed by the tab, so a change of tab builds it anew and no scroll
 * position or half-typed text passes from one panel to the next.
 */
export function SettingsDialog({ tab }: { tab: SettingsTab }) {
  const t = useT();
  // A tab without a row in the table gives undefined, and the right half stays empty.
  const Panel = TABS.find(({ id }) => id === tab)?.Panel;
  return (
    <Modal title={t('settings.title')} size="lg" escapeCloses={noFieldOpen} onClose={close}>
      <div className={styles.halves}>
        <nav className={styles.tabs} aria-label={t('settings.tabs')}>
          {TABS.map(({ id, label }) => (
            <button
              key={id}
              type="button"
              aria-current={id === tab}
              data-autofocus={id === tab || undefined}
              onClick={() => open({ kind: 'settings', tab: id })}
            >
              {t(label)}
            </button>
          ))}
        </nav>
        <div key={tab} className={`scroll ${styles.panel}`}>
          {Panel && <Panel />}
        </div>
      </div>
    </Modal>
  );
}

/**
 * The order matters. Fields such as the text of a saved quote are stored on blur, so the field is
 * left while the dialog is still mounted; an element that is taken away can't be relied on to send
 * that event.
 */
function close(): void {
  leaveField();
  showDialog(null);
}
