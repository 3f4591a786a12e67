import { DevTools, type DevToolsNeeds } from './DevTools.ts';

const ENDS_WITHIN_MS = 3000;

export interface WindowlessBrowserNeeds extends Pick<DevToolsNeeds, 'program' | 'switches' | 'environment'> {
  /** It has ended by itself, with all its pages. */
  onEnd(why: string): void;
}

/** A browser of a process that shows its pages elsewhere. */
export class WindowlessBrowser {
  readonly devTools: DevTools;
  readonly ended: Promise<void>;
  #ending = false;

  constructor({ onEnd, ...start }: WindowlessBrowserNeeds) {
    const lastLines: string[] = [];
    let end = () => {};
    this.ended = new Promise((resolve) => {
      end = resolve;
    });
    this.devTools = new DevTools({
      ...start,
      onLine: (line) => {
        lastLines.push(line);
        lastLines.splice(0, lastLines.length - 5);
      },
      onEnd: () => {
        end();
        if (!this.#ending) onEnd(lastLines.join('\n') || 'it has ended');
      },
    });
  }

  /** What its pages have stored is on the disk when this resolves. */
  async close(): Promise<void> {
    this.#ending = true;
    this.devTools.send('Browser.close').catch(() => {});
    const late = setTimeout(() => this.devTools.kill(), ENDS_WITHIN_MS);
    await this.ended;
    clearTimeout(late);
  }
}
