import type { StudioWindow } from '../../desktop/desktop.ts';
import { revival } from '../outputs/revival.ts';
import type { Parts } from './parts.ts';
import { mayClose } from './quitting.ts';

export function openStudio(parts: Parts): StudioWindow {
  const { desktop, clock, log, app, startedAt } = parts;
  const window = desktop.openStudio({
    page: { file: 'index.html', query: {} },
    title: 'Orvella',
    size: { width: 1440, height: 900 },
    least: { width: 1100, height: 700 },
    mayClose: () => mayClose(parts),
  });
  parts.displays.watchOperator(window);

  window.on('shown', () => {
    app.startupMs = Math.round(clock.now() - startedAt);
    log.info(`Startup: operator window ready in ${app.startupMs} ms`);
    parts.publish();
  });
  window.on('closed', () => {
    parts.studio = null;
    parts.outputWindows.closeAll();
    desktop.quit();
  });
  // What changed while the page was loading did not reach it.
  window.page.on('loaded', () => {
    parts.publish();
    parts.publishShow();
  });
  window.page.on(
    'gone',
    revival(clock, () => window.page.reload()),
  );
  return window;
}
