import { joinXServer } from '../../src/desktop/joinXServer.ts';
import { codeOf } from './codeOf.ts';

const FAKE_INPUT = 2;
const PRESS = 2;
const RELEASE = 3;

/** By their places on the keyboard, as the server counts them. */
const KEYS = { Escape: 9, B: 56, F2: 68 };

/** As a keyboard types, or a clicker: to whatever has the focus. */
export async function pressKey(server: string, key: keyof typeof KEYS): Promise<void> {
  const x = await joinXServer(server);
  const test = await codeOf(x, 'XTEST');
  for (const kind of [PRESS, RELEASE]) x.tell(test, FAKE_INPUT, Buffer.from([kind, KEYS[key]]), Buffer.alloc(28));
  await x.leave();
}
