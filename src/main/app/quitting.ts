import type { Question } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import type { Parts } from './parts.ts';

export function quitWhileLiveBox(live: boolean, t: Translator = mainT()): Question {
  return {
    kind: 'warning',
    title: 'Orvella',
    message: t(live ? 'dialogsMain.youAreLive' : 'dialogsMain.recordingRunning'),
    detail: t('dialogsMain.quitStops'),
    buttons: [t('dialogsMain.keepGoing'), t('dialogsMain.stopAndQuit')],
    preset: 0,
    dismissed: 0,
  };
}

/** The operator closes the studio. */
export async function mayClose({ broadcaster, desktop }: Pick<Parts, 'broadcaster' | 'desktop'>): Promise<boolean> {
  return !broadcaster.busy || (await desktop.ask(quitWhileLiveBox(broadcaster.live))) === 1;
}

/** Before the program quits: a broadcast ends in order first, however often he asks meanwhile; then `stop` ends everything else. */
export function endBroadcastFirst({ broadcaster, desktop, log }: Pick<Parts, 'broadcaster' | 'desktop' | 'log'>, stop: () => void) {
  let broadcast: 'open' | 'closing' | 'closed' = 'open';
  return () => {
    if (broadcast === 'open' && broadcaster.busy) {
      broadcast = 'closing';
      const ended = broadcaster.close().finally(() => {
        broadcast = 'closed';
        desktop.quit();
      });
      log.inBackground('Ending the broadcast', ended);
    }
    if (broadcast === 'closing') return 'hold';
    stop();
    return undefined;
  };
}
