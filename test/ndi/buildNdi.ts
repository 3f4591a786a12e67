import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const SOURCE = fileURLToPath(new URL('ndi.c', import.meta.url));

/** Stands in for the library that carries pictures over the network. Whoever loads the same file meets on the same network. */
export function buildNdi(folder: string, flaw?: 'OLD_CPU' | 'WILL_NOT_START'): string {
  const file = join(folder, 'libndi.so');
  execFileSync('cc', ['-shared', '-fPIC', '-O2', '-Wall', '-Wextra', '-Werror', ...(flaw ? [`-D${flaw}`] : []), '-o', file, SOURCE]);
  return file;
}
