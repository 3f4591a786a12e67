import { createConnection } from 'node:net';
import { readerOf } from './readerOf.ts';

/** Requests of the X protocol. */
const QUERY_EXTENSION = 98;
const GET_INPUT_FOCUS = 43;
/** What it sends. */
const REPLY = 1;
const KEYS_CHANGED = 34;

export type XServer = Awaited<ReturnType<typeof joinXServer>>;

/** To speak with an X server in its own protocol, where no program does. */
export async function joinXServer(server: string) {
  const socket = createConnection(`/tmp/.X11-unix/X${server.slice(1)}`);
  const read = readerOf(socket);
  const tell = (...message: Parameters<typeof request>) => void socket.write(request(...message));
  const ask = async (...message: Parameters<typeof request>) => {
    tell(...message);
    let head = await read(32);
    // The server tells everybody when another keyboard is used.
    while (head[0] === KEYS_CHANGED) head = await read(32);
    if (head[0] !== REPLY) throw new Error(`The X server refuses request ${head[10]} with ${head[1]}`);
    return Buffer.concat([head, await read(4 * head.readUInt32LE(4))]);
  };

  socket.write(Buffer.from([0x6c, 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0]));
  const welcome = await read(8);
  const setup = await read(4 * welcome.readUInt16LE(6));
  return {
    root: setup.readUInt32LE(32 + padded(setup.readUInt16LE(16)) + 8 * setup.readUInt8(21)),
    tell,
    ask,
    /** The code of an extension's requests. */
    async codeOf(extension: string) {
      return (await ask(QUERY_EXTENSION, 0, extension.length, Buffer.from(extension))).readUInt8(9);
    },
    /** When the server has done all that it was told: it answers in order. */
    async leave() {
      await ask(GET_INPUT_FOCUS, 0);
      socket.destroy();
    },
  };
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
