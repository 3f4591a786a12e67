import { joinXServer } from '../../src/desktop/joinXServer.ts';
import { codeOf } from './codeOf.ts';

/** Requests of the X protocol's extension for displays, and a type. */
const GET_SCREEN_RESOURCES = 25;
const CHANGE_OUTPUT_PROPERTY = 13;
const INTEGER = 19;

/** Gives the virtual display `n` the name that a real one tells over its cable. Browsers see it when a display comes, goes or moves. */
export async function nameDisplay(server: string, n: number, name: string): Promise<void> {
  const x = await joinXServer(server);
  const randr = await codeOf(x, 'RANDR');
  const edid = await x.atom('EDID');
  const resources = await x.ask(randr, GET_SCREEN_RESOURCES, x.root);
  const output = resources.readUInt32LE(32 + 4 * resources.readUInt16LE(16) + 4 * n);

  const told = edidOf(name);
  const bytesEach = 8;
  x.tell(randr, CHANGE_OUTPUT_PROPERTY, output, edid, INTEGER, bytesEach, told.length, told);
  await x.leave();
}

/** What a monitor says of itself, here no more than its maker and its name. */
function edidOf(name: string): Buffer {
  const edid = Buffer.alloc(128);
  edid.set([0, 255, 255, 255, 255, 255, 255, 0, 0x10, 0xac], 0);
  edid.set([0, 0, 0, 0xfc, 0], 54);
  edid.write(`${name}\n`.padEnd(13), 59, 'latin1');
  edid[127] = 256 - (edid.reduce((sum, byte) => sum + byte, 0) % 256);
  return edid;
}
