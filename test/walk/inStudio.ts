import type { BuiltDialog, DialogRequest } from '../../src/renderer/kit/dialogRequest.ts';
import { closeMenu } from '../../src/renderer/kit/menus/menu.ts';
import { act, sendLive, showDialog } from '../../src/renderer/kit/studio.ts';

/** Works the studio from inside its page. Each step ends when the program has answered all that the page has asked, and the page shows it. */
const hands = {
  async click(selector: string, at = 0): Promise<void> {
    const element = document.querySelectorAll<HTMLElement>(selector)[at];
    if (!element) throw new Error(`There is no ${selector} at ${at}`);
    element.click();
    await settle();
  },
  closeMenu,
  async openDialog(dialog: DialogRequest<BuiltDialog>): Promise<void> {
    showDialog(dialog);
    await settle();
    if (!document.querySelector('dialog')) throw new Error('It did not open');
  },
  closeDialog: () => showDialog(null),
  /** In Preview and on the screens; the operator is told when it cannot be. */
  async show(itemId: string): Promise<void> {
    const target = { serviceItemId: itemId };
    await act(() => orv.show.preview(target));
    await sendLive(target);
    await settle();
  },
  settle,
};

declare global {
  var studioHands: typeof hands;
}
globalThis.studioHands = hands;

let waiting = 0;
const ask = window.toProgram;
window.toProgram = async (...call) => {
  waiting++;
  try {
    return await ask(...call);
  } finally {
    waiting--;
  }
};

async function settle(): Promise<void> {
  do {
    // What the program has pushed before its answer is there as well.
    await orv.getShow();
    await new Promise(requestAnimationFrame);
    // Components ask for what they show after they are drawn.
    await new Promise((idle) => requestIdleCallback(idle));
  } while (waiting > 0);
}
