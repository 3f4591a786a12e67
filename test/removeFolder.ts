import { rmSync } from 'node:fs';
import { vi } from 'vitest';

/** The helpers of a browser that has ended write into its folder a moment longer, also while it is being removed. */
export const removeFolder = (folder: string): Promise<void> => vi.waitFor(() => rmSync(folder, { recursive: true, force: true }), 10_000);
