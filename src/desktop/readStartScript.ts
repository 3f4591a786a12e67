import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { BINDING } from './Browser.ts';
import type { DesktopStart } from './desktop.ts';

export interface ScriptStart extends Pick<DesktopStart, 'shell' | 'bridge' | 'development'> {
  /** That of the page server. */
  key: string;
}

/** Both scripts in one closure: what the first hands to the second, no script of a page can reach. */
export async function readStartScript({ shell, bridge, key, development }: ScriptStart): Promise<string> {
  const [pageScript, bridgeScript] = await Promise.all([readFile(join(shell, 'start.js'), 'utf8'), readFile(bridge, 'utf8')]);
  return `(() => { ${pageScript}
const pageLink = orvella.start(${JSON.stringify({ key, binding: BINDING, development })});
if (pageLink) (() => { ${bridgeScript} })(); })()`;
}
