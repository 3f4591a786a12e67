import type { Page } from 'playwright-core';

interface StandIn {
  play(...bytes: number[]): void;
  sent: number[][];
}

/** Gives the page one MIDI device, "Pads": a test presses its pads, and reads what was sent to it. For a page that has asked for no device yet. */
export async function giveMidi(page: Page) {
  const standIn = await page.evaluateHandle((): StandIn => {
    const sent: number[][] = [];
    const input: { name: string; onmidimessage: ((message: { data: Uint8Array }) => void) | null } = { name: 'Pads', onmidimessage: null };
    const output = { name: 'Pads', send: (bytes: number[]) => sent.push(bytes) };
    const access = { inputs: new Map([['in', input]]), outputs: new Map([['out', output]]), onstatechange: null };
    Object.assign(navigator, { requestMIDIAccess: async () => access });
    return { play: (...bytes) => input.onmidimessage?.({ data: Uint8Array.from(bytes) }), sent };
  });
  return {
    play: (...bytes: number[]) => standIn.evaluate(({ play }, message) => play(...message), bytes),
    /** Since it was asked last. */
    sent: () => standIn.evaluate(({ sent }) => sent.splice(0)),
  };
}
