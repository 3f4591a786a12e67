import { readFile } from 'node:fs/promises';
import { createConnection } from 'node:net';
import { homedir, hostname } from 'node:os';
import { join } from 'node:path';
import { readerOf } from './readerOf.ts';

/** Requests of the X protocol. */
const INTERN_ATOM = 16;
const GET_PROPERTY = 20;
const GET_INPUT_FOCUS = 43;
/** What the server sends unasked begins with a higher number. */
const ERROR = 0;
const REPLY = 1;
/** In fours of bytes, far more than any title or list of windows has. */
const LONGEST = 16_384;
const COOKIE = 'MIT-MAGIC-COOKIE-1';

export type XServer = Awaited<ReturnType<typeof joinXServer>>;

/** Speaks with an X server of this computer in its own protocol, where no program does. `display` reads `:0`. */
export async function joinXServer(display: string) {
  const number = /^(?:unix)?:(\d+)/.exec(display)?.[1];
  if (!number) throw new Error(`${display} is no X server of this computer`);
  const cookie = await cookieOf(number);
  const socket = createConnection(`/tmp/.X11-unix/X${number}`);
  // Whoever reads hears of it.
  socket.on('error', () => {});
  const read = readerOf(socket);

  const tell = (...message: Parameters<typeof request>) => void socket.write(request(...message));
  const ask = async (...message: Parameters<typeof request>) => {
    tell(...message);
    let head = await read(32);
    while (head.readUInt8(0) > REPLY) head = await read(32);
    if (head.readUInt8(0) === ERROR) throw new Error(`The X server refuses request ${head.readUInt8(10)} with ${head.readUInt8(1)}`);
    return Buffer.concat([head, await read(4 * head.readUInt32LE(4))]);
  };

  const hello = Buffer.from([0x6c, 0, 11, 0, 0, 0, cookie ? COOKIE.length : 0, 0, cookie?.length ?? 0, 0, 0, 0]);
  socket.write(Buffer.concat([hello, ...(cookie ? [filled(Buffer.from(COOKIE)), filled(cookie)] : [])]));
  const welcome = await read(8);
  const setup = await read(4 * welcome.readUInt16LE(6));
  if (welcome.readUInt8(0) !== REPLY) {
    socket.destroy();
    throw new Error(`The X server lets nobody in: ${setup.toString('latin1')}`);
  }

  /** Empty where the window has no such property. */
  const property = async (window: number, atom: number) => {
    const answer = await ask(GET_PROPERTY, 0, window, atom, 0, 0, LONGEST);
    return answer.subarray(32, 32 + (answer.readUInt8(1) / 8) * answer.readUInt32LE(16));
  };
  return {
    root: setup.readUInt32LE(32 + padded(setup.readUInt16LE(16)) + 8 * setup.readUInt8(21)),
    tell,
    ask,
    /** The number that stands for a name. */
    async atom(name: string) {
      return (await ask(INTERN_ATOM, 0, name.length, Buffer.from(name))).readUInt32LE(8);
    },
    async text(window: number, atom: number) {
      return (await property(window, atom)).toString();
    },
    /** Windows and names, by their numbers. */
    async list(window: number, atom: number) {
      const bytes = await property(window, atom);
      return Array.from({ length: bytes.length / 4 }, (_, n) => bytes.readUInt32LE(4 * n));
    },
    /** When the server has done all that it was told: it answers in order. */
    async leave() {
      await ask(GET_INPUT_FOCUS, 0).finally(() => socket.destroy());
    },
  };
}

/** What the server wants to see of its user's programs; null where it keeps no such secret. */
async function cookieOf(display: string): Promise<Buffer | null> {
  const file = await readFile(process.env.XAUTHORITY || join(homedir(), '.Xauthority')).catch(() => Buffer.alloc(0));
  // Each entry: a kind of address (2 bytes), then an address, a display, a method and its secret, all with their length before them.
  for (let at = 0; at < file.length; ) {
    at += 2;
    const [host, number, method, secret] = [0, 1, 2, 3].map(() => {
      const start = at + 2;
      at = start + file.readUInt16BE(at);
      return file.subarray(start, at);
    });
    // An entry without a host or a display is for all of them.
    const fits = ['', hostname()].includes(String(host)) && ['', display].includes(String(number));
    if (fits && String(method) === COOKIE && secret) return secret;
  }
  return null;
}

/** Numbers take four bytes; texts and lists are filled up to as many. */
function request(code: number, detail: number, ...fields: (number | Buffer)[]): Buffer {
  const parts = fields.map((field) => {
    if (typeof field !== 'number') return filled(field);
    const bytes = Buffer.alloc(4);
    bytes.writeUInt32LE(field);
    return bytes;
  });
  const head = Buffer.from([code, detail, 0, 0]);
  const whole = Buffer.concat([head, ...parts]);
  whole.writeUInt16LE(whole.length / 4, 2);
  return whole;
}

const padded = (length: number) => 4 * Math.ceil(length / 4);
const filled = (bytes: Buffer) => Buffer.concat([bytes], padded(bytes.length));
