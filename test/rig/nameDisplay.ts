import { createConnection } from 'node:net';
import { readerOf } from './readerOf.ts';

/** Requests of the X protocol and of its extension for displays. */
const INTERN_ATOM = 16;
const GET_INPUT_FOCUS = 43;
const QUERY_EXTENSION = 98;
const GET_SCREEN_RESOURCES = 25;
const CHANGE_OUTPUT_PROPERTY = 13;
const INTEGER = 19;

/** Gives the virtual display `n` the name that a real one tells over its cable. Browsers see it when a display comes, goes or moves. */
export async function nameDisplay(server: string, n: number, name: string): Promise<void> {
  const socket = createConnection(`/tmp/.X11-unix/X${server.slice(1)}`);
  const read = readerOf(socket);
  const ask = async (...message: Parameters<typeof request>) => {
    socket.write(request(...message));
    const head = await read(32);
    return Buffer.concat([head, await read(4 * head.readUInt32LE(4))]);
  };

  socket.write(Buffer.from([0x6c, 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0]));
  const welcome = await read(8);
  const setup = await read(4 * welcome.readUInt16LE(6));
  const root = setup.readUInt32LE(32 + padded(setup.readUInt16LE(16)) + 8 * setup.readUInt8(21));

  const randr = (await ask(QUERY_EXTENSION, 0, 5, Buffer.from('RANDR'))).readUInt8(9);
  const edid = (await ask(INTERN_ATOM, 0, 4, Buffer.from('EDID'))).readUInt32LE(8);
  const resources = await ask(randr, GET_SCREEN_RESOURCES, root);
  const output = resources.readUInt32LE(32 + 4 * resources.readUInt16LE(16) + 4 * n);

  const told = edidOf(name);
  const bytesEach = 8;
  socket.write(request(randr, CHANGE_OUTPUT_PROPERTY, output, edid, INTEGER, bytesEach, told.length, told));
  // The server answers in order: by then the name is there.
  await ask(GET_INPUT_FOCUS, 0);
  socket.destroy();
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

/** Numbers take four bytes; texts and lists are filled up to as many. */
function request(code: number, detail: number, ...fields: (number | Buffer)[]): Buffer {
  const parts = fields.map((field) => {
    const bytes = Buffer.alloc(typeof field === 'number' ? 4 : padded(field.length));
    if (typeof field === 'number') bytes.writeUInt32LE(field);
    else field.copy(bytes);
    return bytes;
  });
  const head = Buffer.from([code, detail, 0, 0]);
  const whole = Buffer.concat([head, ...parts]);
  whole.writeUInt16LE(whole.length / 4, 2);
  return whole;
}

const padded = (length: number) => 4 * Math.ceil(length / 4);
