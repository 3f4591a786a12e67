import { IPC } from '../../bridge/channels.ts';
import type { StudioWindow } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import type { StudioGuardNeeds } from '../outputs/StudioGuard.ts';
import type { Parts } from './parts.ts';
import { mayClose } from './quitting.ts';

export function openStudio(parts: Parts): StudioWindow {
  const { desktop, clock, log, app, startedAt, studioGuard } = parts;
  const window = desktop.openStudio({
    page: { file: 'index.html', query: {} },
    title: 'Orvella',
    size: { width: 1440, height: 900 },
    least: { width: 1100, height: 700 },
    mayClose: () => mayClose(parts),
  });
  parts.displays.watchOperator(window);
  /** Nobody looks at the studio then: a failure is for the log alone. */
  const tryTo = (what: string, act: () => void) => {
    try {
      act();
    } catch (error) {
      log.error(what, error);
    }
  };

  window.on('shown', () => {
    app.startupMs = Math.round(clock.now() - startedAt);
    log.info(`Startup: operator window ready in ${app.startupMs} ms`);
    parts.publish('app');
  });
  window.on('minimised', () => tryTo('Pausing videos on minimize', () => pauseVideos(parts)));
  window.on('restored', () => tryTo('Resuming videos after minimize', () => parts.minimizePause.restored()));
  window.on('closed', () => {
    parts.studio = null;
    parts.outputWindows.closeAll();
    desktop.quit();
  });
  window.page.on('loaded', () => {
    studioGuard.loaded();
    // One that crashed could not say that its designer is gone.
    log.inBackground('Ending the drafts of themes', parts.show.endDrafts());
  });
  window.page.on('gone', (reason) => {
    parts.microphones = {};
    parts.publish('ai');
    studioGuard.gone(reason);
  });
  window.page.on('hung', () => studioGuard.unresponsive());
  window.page.on('answering', () => studioGuard.responsive());
  return window;
}

/** Before what it shows is gone. */
export function closeStudio(parts: Parts): void {
  const { studio } = parts;
  parts.studio = null;
  studio?.close();
}

function pauseVideos({ log, minimizePause, settings }: Parts): void {
  if (!settings.get('show.pauseVideoWhenMinimized')) return;
  minimizePause.minimized();
  log.info('Studio minimized: Live videos paused');
}

/** Says what was left out of something that was done all the same. */
export function warnOperator({ studio }: Pick<Parts, 'studio'>, texts: readonly string[]): void {
  for (const text of texts) studio?.page.send(IPC.warning, text);
}

export const studioGuardNeeds = (parts: Parts): StudioGuardNeeds => ({
  clock: parts.clock,
  log: parts.log,
  reload: () => parts.studio?.page.reload(),
  kill: () => parts.studio?.page.end(),
  ask: () => void askToReload(parts),
  changed: () => parts.publish('app'),
});

async function askToReload({ desktop, log, studioGuard }: Parts): Promise<void> {
  const t = mainT();
  const quit = await desktop.ask({
    kind: 'error',
    title: 'Orvella',
    message: t('dialogsMain.studioCrashMessage'),
    detail: t('dialogsMain.studioCrashDetail', { log: log.file }),
    buttons: [t('dialogsMain.studioCrashReload'), t('dialogsMain.studioCrashQuit')],
    preset: 0,
    dismissed: 0,
  });
  if (quit) desktop.quit();
  else studioGuard.manualReload();
}
