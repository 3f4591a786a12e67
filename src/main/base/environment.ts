import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { holdsKey } from '../../shared/app/serviceKeys.ts';
import type { Log } from './log.ts';
import { reasonOf } from './reasonOf.ts';

/** Values by the names of their variables. */
export interface Surroundings {
  /** Every part can read it, and child processes inherit it. */
  environment: NodeJS.ProcessEnv;
  /** The keys of outside services that a file brings: they stay out of the environment. */
  fileKeys: NodeJS.ProcessEnv;
}

/** A source tree holds its own, which wins. An installed copy is replaced by every update: its file lies beside the library. */
export const envFiles = (application: string, folder: string): string[] => [join(application, '.env'), join(folder, '.env')];

/** Before anything that reads the environment is made. What the environment sets already, even to nothing, stays. */
export function loadEnv(file: string, { environment, fileKeys }: Surroundings, log: Pick<Log, 'info' | 'warn'>): void {
  if (!existsSync(file)) return;
  let text: string;
  try {
    text = readFileSync(file, 'utf8');
  } catch (error) {
    log.warn(`Could not read ${file}: ${reasonOf(error)}`);
    return;
  }
  const given = [...parseEnv(text)].filter(([, value]) => value !== '');
  for (const [name, value] of given) {
    if (environment[name] !== undefined) continue;
    if (holdsKey(name)) fileKeys[name.toUpperCase()] ??= value;
    else environment[name] = value;
  }
  // Names only: the values are keys of outside services.
  log.info(`Settings read from ${file}: ${given.map(([name]) => name).join(', ') || 'none set'}`);
}

/** `NAME=value` lines; what is none is skipped, and nothing but a pair of quotes around the whole value is interpreted. */
export function parseEnv(text: string): Map<string, string> {
  const values = new Map<string, string>();
  for (const line of text.split('\n')) {
    const [, name, value = ''] = /^([a-z_]\w*)\s*=\s*(.*)$/is.exec(line.trim()) ?? [];
    if (name) values.set(name, value.replace(/^(["'])(.*)\1$/s, '$2'));
  }
  return values;
}
