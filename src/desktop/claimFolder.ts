import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import { isAbsolute, join, resolve } from 'node:path';

/** Held by the one copy that runs on a data folder, until its process ends. */
export interface Claim {
  /** Somebody has started the program a second time. */
  onSecondStart(come: () => void): void;
  /** This copy is ending. Who starts the program from now on waits for that and takes its place. */
  leave(): void;
}

/** Before anything else is opened. Null: another copy runs on this folder and comes to the front now; end at once. */
export async function claimFolder(folder: string): Promise<Claim | null> {
  const path = socketOf(folder);
  let come = () => {};
  let leaving = false;
  const server = createServer((caller) => {
    caller.on('error', () => {});
    if (leaving) {
      // One is enough: it is there for all that come after it.
      leaving = false;
      return;
    }
    caller.end('here');
    come();
  });
  while (!(await listens(server, path))) {
    if (await answers(path)) return null;
    // A file is left behind by a copy that was killed.
    if (isAbsolute(path)) rmSync(path, { force: true });
  }
  server.unref();
  return {
    onSecondStart(next) {
      come = next;
    },
    leave() {
      leaving = true;
    },
  };
}

/** Paths of local sockets are short, so the folder stands in it as a hash. */
function socketOf(folder: string): string {
  const name = `orvella-${createHash('sha256').update(resolve(folder)).digest('hex').slice(0, 16)}`;
  if (process.platform === 'win32') return `\\\\.\\pipe\\${name}`;
  // Without a file it vanishes with its process: of several copies that wait for that, one alone can take its place.
  return process.platform === 'linux' ? `\0${name}` : join(tmpdir(), `${name}.sock`);
}

function listens(server: Server, path: string): Promise<boolean> {
  return new Promise((done, fail) => {
    const failed = (error: NodeJS.ErrnoException) => (error.code === 'EADDRINUSE' ? done(false) : fail(error));
    server.once('error', failed).listen(path, () => {
      server.off('error', failed);
      done(true);
    });
  });
}

function answers(path: string): Promise<boolean> {
  return new Promise((done) => {
    const caller = connect(path);
    caller.on('data', () => {
      caller.destroy();
      done(true);
    });
    caller.on('error', () => done(false));
    caller.on('end', () => done(false));
  });
}
