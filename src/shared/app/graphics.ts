/** Which graphics card draws the pages, where there are two. */
export type GpuPreference = 'high-performance' | 'power-saving';

export const DEFAULT_GPU_PREFERENCE: GpuPreference = 'high-performance';

export const isGpuPreference = (value: unknown): value is GpuPreference => value === 'high-performance' || value === 'power-saving';
