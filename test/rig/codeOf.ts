import type { XServer } from '../../src/desktop/joinXServer.ts';

const QUERY_EXTENSION = 98;

/** With it begin the requests of this extension of the X protocol. */
export async function codeOf(x: XServer, extension: string): Promise<number> {
  return (await x.ask(QUERY_EXTENSION, 0, extension.length, Buffer.from(extension))).readUInt8(9);
}
