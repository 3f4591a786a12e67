import { IPC } from '../../bridge/channels.ts';
import type { Desktop, OutputOptions, OutputWindow, Page } from '../../desktop/desktop.ts';
import type { Output } from '../../shared/library/outputs.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import { type OutputStatus, plannedWindow, type WindowPlan } from '../../shared/outputs/outputs.ts';
import type { OutputLayers } from '../../shared/show/layers.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { revival } from './revival.ts';

const FRAMED = { width: 960, height: 540 };
/** How far a framed window stands from the display's corner. */
const INSET = 80;

export interface OutputWindowsNeeds {
  desktop: Pick<Desktop, 'openOutput'>;
  clock: Clock;
  log: Log;
  /** What this output's page draws now. */
  layersFor(outputId: string): OutputLayers;
  /** After every change that the studio shows. */
  onChange(): void;
  /** The operator closed the window by hand. */
  onUserClosed(outputId: string): void;
}

interface ManagedWindow {
  window: OutputWindow;
  page: Page;
  /** Null: it stands in a frame. */
  displayId: number | null;
}

/** Keeps a window for each output, on the display where it belongs now. */
export class OutputWindows {
  readonly #needs: OutputWindowsNeeds;
  readonly #windows = new Map<string, ManagedWindow>();
  /** Of every output, as of the last `reconcile`. */
  #plans = new Map<string, WindowPlan>();

  constructor(needs: OutputWindowsNeeds) {
    this.#needs = needs;
  }

  /** After every change of an output or a display. */
  reconcile(outputs: readonly Output[], displays: readonly DisplayInfo[]): void {
    this.#plans = new Map(outputs.map((output) => [output.id, plannedWindow(output, displays)]));
    for (const [id, { displayId }] of this.#windows) {
      const plan = this.#plans.get(id);
      if (!plan?.open || displayId !== (plan.display?.id ?? null)) this.#close(id);
    }
    for (const output of outputs) {
      const plan = this.#plans.get(output.id);
      const open = this.#windows.get(output.id);
      if (open) open.window.setTitle(titleOf(output));
      else if (plan?.open) this.#open(output, plan.display, displays);
    }
    this.pushLayers();
  }

  /** By output id. */
  status(): Record<string, OutputStatus> {
    return Object.fromEntries(
      [...this.#plans].map(([id, { display }]) => [id, { open: this.#windows.has(id), displayConnected: display !== null }]),
    );
  }

  outputIdFor(pageId: number): string | null {
    for (const [id, { page }] of this.#windows) if (page.id === pageId) return id;
    return null;
  }

  pushLayers(): void {
    for (const [id, { page }] of this.#windows) page.send(IPC.outputLayers, this.#needs.layersFor(id));
  }

  closeAll(): void {
    for (const id of this.#windows.keys()) this.#close(id);
  }

  #open(output: Output, display: DisplayInfo | null, displays: readonly DisplayInfo[]): void {
    const { desktop, clock, log, layersFor, onChange, onUserClosed } = this.#needs;
    const place = display ? { fullScreenOn: display.id } : framed(displays);
    const window = desktop.openOutput({ id: output.id, title: titleOf(output), place });

    const load = (): Page => {
      const page = window.load({ file: 'outputs/index.html', query: { output: output.id } });
      // What changed while the page was loading did not reach it.
      page.on('loaded', () => page.send(IPC.outputLayers, layersFor(output.id)));
      page.on('failed', () => bringBack());
      page.on('gone', () => bringBack());
      return page;
    };
    const managed: ManagedWindow = { window, page: load(), displayId: display?.id ?? null };
    const bringBack = revival(clock, () => {
      managed.page = load();
    });

    this.#windows.set(output.id, managed);
    window.on('closed', (by) => {
      if (this.#windows.get(output.id) !== managed) return;
      this.#windows.delete(output.id);
      if (by === 'operator') onUserClosed(output.id);
      onChange();
    });
    log.info(`Opened audience output "${output.name}" ${display ? `fullscreen on ${display.label}` : 'in a window'}`);
    onChange();
  }

  /** Taken out first: the window's `closed` is then nobody's news. */
  #close(id: string): void {
    const managed = this.#windows.get(id);
    this.#windows.delete(id);
    managed?.window.close();
    this.#needs.onChange();
  }
}

const titleOf = ({ name }: Output) => `${name} · Orvella`;

function framed([display]: readonly DisplayInfo[]): OutputOptions['place'] {
  return { size: FRAMED, at: display ? { x: display.bounds.x + INSET, y: display.bounds.y + INSET } : null };
}
