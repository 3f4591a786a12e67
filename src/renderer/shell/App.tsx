/*
 * Draws the whole studio window: title bar, workspace, the bars below, and the hosts for dialogs,
 * questions, menus and toasts. `App` starts the hooks that serve the window as a whole, reads the
 * layout and a few other values from the store, and shows a starting message until the layout is
 * there. Small components at the end take subscriptions and hooks out of `App`, so that a change
 * there need not draw the frame again.
 */
import { type MouseEvent, useEffect } from 'react';
import { RestoreReport } from '../dialogs/backups/RestoreReport.tsx';
import { type BuiltDialog, type DialogRequest, isBuilt } from '../kit/dialogRequest.ts';
import { DragGhost } from '../kit/lists/DragGhost.tsx';
import { MenuHost } from '../kit/menus/MenuHost.tsx';
import { useNoModal } from '../kit/modals/modalLayers.ts';
import { QuestionHost } from '../kit/modals/QuestionHost.tsx';
import { Announcer } from '../kit/speech/Announcer.tsx';
import { leaveDialog, useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import { castCameras } from '../live/castCameras.ts';
import { SuggestionBar } from '../live/listening/SuggestionBar.tsx';
import { useListening } from '../live/listening/useListening.ts';
import { followMidiCues } from '../live/midi/followMidiCues.ts';
import { ProductionBar } from '../live/production/ProductionBar.tsx';
import { useMediaProbe } from '../panes/media/useMediaProbe.ts';
import { ScriptureDock } from '../panes/scripture/ScriptureDock.tsx';
import styles from './App.module.css';
import { DIALOGS } from './mounted.tsx';
import { CommandPalette } from './palette/CommandPalette.tsx';
import { StatusBar } from './StatusBar.tsx';
import { TitleBar } from './TitleBar.tsx';
import { Toasts } from './Toasts.tsx';
import { Tooltips } from './Tooltips.tsx';
import { useDocumentLanguage } from './useDocumentLanguage.ts';
import { useEffectiveTheme } from './useEffectiveTheme.ts';
import { useMenuCommands } from './useMenuCommands.ts';
import { useRecoveryNotice } from './useRecoveryNotice.ts';
import { useShortcuts } from './useShortcuts.ts';
import { useStatusAnnouncements } from './useStatusAnnouncements.ts';
import { Workspace } from './Workspace.tsx';

export function App() {
  const t = useT();
  const layout = useStudio(({ state }) => state?.settings['workspace.layout']);
  const theme = useStudio(({ state }) => state?.settings['appearance.theme']);
  const recovered = useStudio(({ state }) => state?.app.studioRecovered);
  // These hooks stand before the early return, since React needs the same hooks in the same order
  // at each render. They therefore run while the studio is still starting, when `theme` and
  // `recovered` may be undefined.
  useDocumentLanguage(t.locale);
  useShortcuts();
  useStatusAnnouncements();
  useEffectiveTheme(theme);
  useMenuCommands();
  useRecoveryNotice(recovered);
  // The empty dependencies tie this effect and the next to the mounting of the app, not to its
  // later renders. A function that they return is React's clean-up.
  useEffect(followMidiCues, []);
  useEffect(castCameras, []);

  if (!layout) {
    return (
      <p className={`empty ${styles.starting}`} role="status">
        {t('common.starting')}
      </p>
    );
  }
  return (
    <div className={styles.frame}>
      {/* biome-ignore lint/a11y/useValidAnchor: it leads to a place, though the address stays */}
      <a href="#workspace" className={`button ${styles.skip}`} onClick={skipToWorkspace}>
        {t('app.skipToWorkspace')}
      </a>
      <TitleBar />
      <main id="workspace" className={styles.workspace} tabIndex={-1} aria-label={t('app.workspace')}>
        <ScriptureDock>
          <Workspace layout={layout} />
        </ScriptureDock>
        <MenuHost />
      </main>
      <SuggestionBar />
      <ProductionBar />
      <StatusBar />
      <DragGhost />
      <CommandPalette />
      <OpenDialog />
      <RestoreReport />
      <QuestionHost />
      <FrameAnnouncer />
      <MediaProbe />
      <Microphones />
      <Toasts />
      <Tooltips />
    </div>
  );
}

function OpenDialog() {
  const request = useStudio((studio) => studio.dialog);
  // Without a request, or with one whose kind is not built, this gives a falsy value and React
  // draws nothing. Closing hands back the very request that the dialog was drawn for.
  return request && isBuilt(request) && drawDialog(request, () => leaveDialog(request));
}

/**
 * `Kind` ties the request to its own entry in `DIALOGS`. With a plain union, TypeScript could not
 * tell that the function found by `kind` accepts this request.
 */
const drawDialog = <Kind extends BuiltDialog>(request: DialogRequest<Kind>, close: () => void) => DIALOGS[request.kind](request, close);

/** An open dialog has an announcer of its own. */
const FrameAnnouncer = () => useNoModal() && <Announcer />;

/** Apart from the frame, which is then not drawn again for each file. */
function MediaProbe(): null {
  useMediaProbe();
  return null;
}

/** The same for the settings of listening. */
function Microphones(): null {
  useListening();
  return null;
}

/** The page stays at its address. */
function skipToWorkspace(event: MouseEvent): void {
  // This also stops the browser's own jump to the place, so the focus is set by hand. `main` can
  // take it because of its `tabIndex` of -1.
  event.preventDefault();
  document.getElementById('workspace')?.focus();
}
