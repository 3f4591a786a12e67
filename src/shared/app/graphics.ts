/** Which graphics card draws the pages, where there are two. */
export type GpuPreference = 'high-performance' | 'power-saving';

export const DEFAULT_GPU_PREFERENCE: GpuPreference = 'high-performance';

export const isGpuPreference = (value: unknown): value is GpuPreference => value === 'high-performance' || value === 'power-saving';

/** As its maker calls it: Windows says it within a longer text. Null when nothing is known. */
export function gpuName(renderer: string | null): string | null {
  const [, card] = /^ANGLE \([^,]*,(.+?)(?: \(0x[\da-f]+\))? Direct3D/i.exec(renderer ?? '') ?? [];
  return (card ?? renderer ?? '').trim() || null;
}
