import { spawn } from 'node:child_process';
import { dirname, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

/** A program that still runs then has opened what it was given: some stay for as long as it is looked at. */
const REFUSES_WITHIN_MS = 3000;

type Environment = Record<string, string>;

/** These three answer the problem, null when it worked. */
export async function openAddress(address: string, environment: Environment): Promise<string | null> {
  const url = URL.canParse(address) ? new URL(address) : null;
  // An opener would also start programs and read options.
  if (url?.protocol !== 'https:' && url?.protocol !== 'http:') return `${address} is no address of a web page`;
  return open(url.href, environment);
}

export const openFolder = (path: string, environment: Environment): Promise<string | null> => open(resolve(path), environment);

export async function showFile(path: string, environment: Environment): Promise<string | null> {
  if (process.platform === 'win32') return run(['explorer.exe', `/select,"${resolve(path)}"`], environment);
  if (process.platform === 'darwin') return run(['open', '-R', resolve(path)], environment);
  // Not every file manager can be asked for a file; each can open the folder.
  const manager = 'org.freedesktop.FileManager1';
  // A comma would end the first of several files.
  const file = pathToFileURL(resolve(path)).href.replaceAll(',', '%2C');
  const ask = ['dbus-send', '--session', '--print-reply', `--dest=${manager}`, '/org/freedesktop/FileManager1'];
  const problem = await run([...ask, `${manager}.ShowItems`, `array:string:${file}`, 'string:'], environment);
  return problem && openFolder(dirname(path), environment);
}

function open(what: string, environment: Environment): Promise<string | null> {
  if (process.platform === 'win32') return run(['explorer.exe', `"${what}"`], environment);
  return run([process.platform === 'darwin' ? 'open' : 'xdg-open', what], environment);
}

function run([program = '', ...args]: string[], environment: Environment): Promise<string | null> {
  return new Promise((done) => {
    // What it opens outlives this program, so it shares nothing with it.
    const child = spawn(program, args, { env: environment, detached: true, stdio: 'ignore', windowsVerbatimArguments: true });
    child.on('error', (error) => done(error.message));
    // Windows answers with 1 also when it has worked.
    child.on('exit', (code) => done(code === 0 || process.platform === 'win32' ? null : `${program} could not open ${args.at(-1)}`));
    setTimeout(done, REFUSES_WITHIN_MS, null).unref();
    child.unref();
  });
}
