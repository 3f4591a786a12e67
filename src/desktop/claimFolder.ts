import { createHash } from 'node:crypto';
import { rmSync } from 'node:fs';
import { connect, createServer, type Server } from 'node:net';
import { tmpdir } from 'node:os';
import { isAbsolute, join, resolve } from 'node:path';
import { setTimeout as rest } from 'node:timers/promises';

/** Longer than a copy that is ending needs for it. */
const ANSWERS_WITHIN_MS = 10_000;
const TRIES_EVERY_MS = 50;
const HERE = 'here';

/** Held by the one copy that runs on a data folder, until its process ends. */
export interface Claim {
  /** Somebody has started the program a second time. */
  onSecondStart(come: () => void): void;
  /** This copy is ending. Who starts the program from now on waits for that and takes its place. */
  leave(): void;
}

/**
 * Before anything else is opened. `running`: another copy runs on this folder and comes to the front now; end at once. `silent`: whoever
 * holds the folder says nothing, as a copy that hangs.
 */
export async function claimFolder(folder: string, withinMs = ANSWERS_WITHIN_MS): Promise<Claim | 'running' | 'silent'> {
  const path = socketOf(folder);
  const lateAt = Date.now() + withinMs;
  let come = () => {};
  let leaving = false;
  const server = createServer((caller) => {
    caller.on('error', () => {});
    if (leaving) {
      // One is enough: it is there for all that come after it.
      leaving = false;
      return;
    }
    caller.end(HERE);
    come();
  });
  while (!(await listens(server, path))) {
    const answer = await answerOf(path, lateAt - Date.now());
    if (answer === HERE) return 'running';
    if (answer === null || Date.now() >= lateAt) return 'silent';
    // A file is left behind by a copy that was killed.
    if (isAbsolute(path)) rmSync(path, { force: true });
    await rest(TRIES_EVERY_MS);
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
export function socketOf(folder: string): string {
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

/** What the one who listens there says before he ends the talk; null when he does neither. */
function answerOf(path: string, withinMs: number): Promise<string | null> {
  return new Promise((done) => {
    const caller = connect(path);
    let said = '';
    const end = (answer: string | null) => {
      clearTimeout(late);
      caller.destroy();
      done(answer);
    };
    const late = setTimeout(end, withinMs, null);
    caller.setEncoding('utf8').on('data', (text: string) => {
      said += text;
      if (said.length >= HERE.length) end(said);
    });
    caller.on('error', () => end(said));
    caller.on('end', () => end(said));
  });
}
