import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { DEFAULT_GPU_PREFERENCE, type GpuPreference, isGpuPreference } from '../../shared/app/graphics.ts';
import { writeAsideSync } from '../base/writeAside.ts';

const GPU_PREFERENCE_FILE = 'gpu-preference.json';

/** The browser's own names for them. */
export const SWITCHES: Record<GpuPreference, string> = {
  'high-performance': 'force_high_performance_gpu',
  'power-saving': 'force_low_power_gpu',
};

export function readGpuPreference(folder: string): GpuPreference {
  try {
    const { preference } = JSON.parse(readFileSync(join(folder, GPU_PREFERENCE_FILE), 'utf8'));
    return isGpuPreference(preference) ? preference : DEFAULT_GPU_PREFERENCE;
  } catch {
    // Nothing was ever chosen, or the file is damaged: either way the best card draws.
    return DEFAULT_GPU_PREFERENCE;
  }
}

export function writeGpuPreference(folder: string, preference: GpuPreference): void {
  mkdirSync(folder, { recursive: true });
  writeAsideSync(join(folder, GPU_PREFERENCE_FILE), JSON.stringify({ preference }));
}

/** A preference on the command line wins over the one that was saved. */
export function applyGpuPreference(saved: GpuPreference, commandLine: readonly string[]): GpuPreference {
  const named = (preference: GpuPreference) => commandLine.includes(`--${SWITCHES[preference]}`);
  if (named('high-performance')) return 'high-performance';
  return named('power-saving') ? 'power-saving' : saved;
}
