import { readdirSync, readFileSync } from 'node:fs';

const MS_PER_TICK = 10;
const PAGE_BYTES = 4096;

interface Use {
  /** Time of one core. */
  cpuMs: number;
  bytes: number;
}

/** What the browsers that this process has started take, with all their helpers. Linux only. */
export const browserUse = (): Use => useBelow(process.pid, (name) => name.startsWith('chrom'));

/** What a program takes, with all that it has started. Linux only. */
export const programUse = (program: number): Use => useBelow(program, () => true);

function useBelow(root: number, counts: (name: string) => boolean): Use {
  const processes = readdirSync('/proc')
    .filter((name) => /^\d+$/.test(name))
    .flatMap(readProcess);
  const isBelow = (process: number): boolean => process === root || processes.some(({ id, parent }) => id === process && isBelow(parent));
  const ours = processes.filter(({ id, name }) => counts(name) && isBelow(id));
  return { cpuMs: ours.reduce((sum, { cpuMs }) => sum + cpuMs, 0), bytes: ours.reduce((sum, { bytes }) => sum + bytes, 0) };
}

function readProcess(id: string) {
  try {
    const text = readFileSync(`/proc/${id}/stat`, 'utf8');
    const [, name = '', rest = ''] = /\((.*)\) (.*)$/s.exec(text) ?? [];
    const fields = rest.split(' ').map(Number);
    const [, parent = 0] = fields;
    const [user = 0, system = 0] = fields.slice(11);
    return [{ id: Number(id), name, parent, cpuMs: (user + system) * MS_PER_TICK, bytes: (fields[21] ?? 0) * PAGE_BYTES }];
  } catch {
    // It has just ended.
    return [];
  }
}
