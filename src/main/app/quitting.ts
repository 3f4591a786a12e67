/*
 * Decides whether the studio may close and holds the program's quit until the work that joined the
 * ending is done. The question is asked only while the broadcaster is busy. A quit is answered
 * with a hold, and when the ending is through the program quits a second time, which the same
 * handler lets pass.
 */
import type { Question } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';
import type { Translator } from '../../i18n/translator.ts';
import type { Parts } from './parts.ts';

/**
 * Index 0, keep going, is the preset and also the answer of a dismissed box, so closing the box
 * stops nothing. mayClose compares with 1, so the order of the buttons matters.
 */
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

/** The program quits when all that must finish has ended, however often he asks meanwhile. */
export function endBeforeQuit({ ending, desktop, log }: Pick<Parts, 'ending' | 'desktop' | 'log'>): void {
  let ended = false;
  desktop.beforeQuit(() => {
    if (ended) return undefined;
    const quit = ending.end().then(() => {
      // Must be set before the next line, whose quit would otherwise be held again.
      ended = true;
      desktop.quit();
    });
    log.inBackground('Quitting', quit);
    return 'hold';
  });
}
