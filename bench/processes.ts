import { readdirSync, readFileSync } from 'node:fs';

const MS_PER_TICK = 10;
const PAGE_BYTES = 4096;

/** What the browsers that this process has started take, with all their helpers: time of one core in ms, and memory. Linux only. */
export function browserUse(): { cpuMs: number; bytes: number } {
  const processes = readdirSync('/proc')
    .filter((name) => /^\d+$/.test(name))
    .flatMap(readProcess);
  const isOurs = (parent: number): boolean =>
    parent === process.pid || processes.some(({ id, parent: next }) => id === parent && isOurs(next));
  const ours = processes.filter(({ name, parent }) => name.startsWith('chrom') && isOurs(parent));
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
