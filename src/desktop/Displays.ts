import { readFileSync, renameSync, writeFileSync } from 'node:fs';
import type { Protocol } from 'devtools-protocol';
import type { Display } from './desktop.ts';
import { changesOf, type KnownDisplay, recogniseDisplays } from './recogniseDisplays.ts';

const LOOK_EVERY_MS = 100;

export interface DisplaysNeeds {
  /** Where the displays of earlier runs are remembered. */
  file: string;
  /** Null while no page can tell. */
  screens(): Promise<Protocol.Emulation.ScreenInfo[] | null>;
  onChange(kind: 'added' | 'removed' | 'changed', display: Display, changed: string[]): void;
}

export class Displays {
  readonly #needs: DisplaysNeeds;
  #known: KnownDisplay[];
  #now: ReturnType<typeof recogniseDisplays> = [];
  #timer: NodeJS.Timeout | undefined;

  constructor(needs: DisplaysNeeds) {
    this.#needs = needs;
    this.#known = readKnown(needs.file);
  }

  list(): Display[] {
    return this.#now.map(plain);
  }

  knows(id: number): boolean {
    return this.#known.some((display) => display.id === id);
  }

  async start(): Promise<void> {
    await this.look();
    const lookOn = () => {
      this.#timer = setTimeout(() => void this.look().finally(lookOn), LOOK_EVERY_MS);
    };
    lookOn();
  }

  stop(): void {
    clearTimeout(this.#timer);
  }

  /** At once, where waiting for the next look would be too late. */
  async look(): Promise<void> {
    const screens = await this.#needs.screens();
    // While displays are being switched there may be none for a moment: that is no message about any of them.
    if (!screens?.length) return;
    const before = this.#now;
    const next = recogniseDisplays(screens, this.#known);
    if (JSON.stringify(next) === JSON.stringify(before)) return;
    this.#now = next;
    this.#remember(next);
    for (const old of before) if (!next.some(({ id }) => id === old.id)) this.#needs.onChange('removed', plain(old), []);
    for (const display of next) {
      const old = before.find(({ id }) => id === display.id);
      const changed = old ? changesOf(old, display) : [];
      if (!old && before.length > 0) this.#needs.onChange('added', plain(display), []);
      if (changed.length > 0) this.#needs.onChange('changed', plain(display), changed);
    }
  }

  #remember(displays: KnownDisplay[]): void {
    const gone = this.#known.filter((known) => !displays.some(({ id }) => id === known.id));
    this.#known = [...displays, ...gone];
    const { file } = this.#needs;
    try {
      // Whole at every moment: without it, outputs could come back on each other's displays.
      writeFileSync(`${file}.part`, JSON.stringify(this.#known.map(({ id, label, bounds }) => ({ id, label, bounds }))), { mode: 0o600 });
      renameSync(`${file}.part`, file);
    } catch {
      // On a full disk the displays of this run are still used.
    }
  }
}

const plain = ({ screen: _, ...display }: Display & { screen: string }): Display => structuredClone(display);

function readKnown(file: string): KnownDisplay[] {
  try {
    const known: unknown = JSON.parse(readFileSync(file, 'utf8'));
    return Array.isArray(known) ? known.filter(isKnown) : [];
  } catch {
    return [];
  }
}

const isKnown = (value: unknown): value is KnownDisplay =>
  typeof value === 'object' && value !== null && 'id' in value && Number.isInteger(value.id) && 'label' in value && 'bounds' in value;
