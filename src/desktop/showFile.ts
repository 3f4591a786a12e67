import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { dirname } from 'node:path';
import { pathToFileURL } from 'node:url';

interface Command {
  program: string;
  args: string[];
}

/** Opens the system's file manager at that file; fails when there is none. */
export async function showFile(path: string, environment: Record<string, string>): Promise<void> {
  for (const { program, args } of commands(path)) {
    const child = spawn(program, args, { env: environment, stdio: 'ignore', windowsVerbatimArguments: true });
    // Windows answers with 1 also when it has shown the file.
    const [exitCode] = await once(child, 'exit').catch(() => [null]);
    if (exitCode === 0 || (exitCode !== null && process.platform === 'win32')) return;
  }
  throw new Error(`There is no program here that shows ${path}`);
}

function commands(path: string): Command[] {
  if (process.platform === 'win32') return [{ program: 'explorer.exe', args: [`/select,"${path}"`] }];
  if (process.platform === 'darwin') return [{ program: 'open', args: ['-R', path] }];
  // A comma would end the first of several files.
  const url = pathToFileURL(path).href.replaceAll(',', '%2C');
  const manager = 'org.freedesktop.FileManager1';
  const call = [`--dest=${manager}`, '/org/freedesktop/FileManager1', `${manager}.ShowItems`, `array:string:${url}`, 'string:'];
  return [
    { program: 'dbus-send', args: ['--session', '--print-reply', ...call] },
    { program: 'xdg-open', args: [dirname(path)] },
  ];
}
