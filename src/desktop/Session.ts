import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping.js';
import type { DevTools } from './DevTools.ts';
import type { Off } from './desktop.ts';
import { Events } from './Events.ts';

type SessionEvents = {
  /** Before the first script of a document runs. The frame's name is empty for the page of a window. */
  document: [address: string, frameName: string, reached: boolean];
  /** What a start script tells while it has no socket. */
  told: [about: string];
  painted: [];
  loaded: [];
  /** The page asks whether it may be left; the answer goes to `leave`. */
  leaving: [];
  crashed: [status: string, exitCode: number];
  closed: [];
};

/** A document that has a process of its own: the page of a window, or a frame in it. */
export class Session {
  readonly target: string;
  readonly #devTools: DevTools;
  readonly #id: string;
  #prepared: Promise<unknown> = Promise.resolve();
  readonly #events = new Events<SessionEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly emit = this.#events.emit.bind(this.#events);

  constructor(devTools: DevTools, id: string, target: string) {
    this.#devTools = devTools;
    this.#id = id;
    this.target = target;
    devTools.on('Page.frameNavigated', id, ({ frame }) => {
      if (frame.id === target) this.emit('document', frame.url, frame.name ?? '', !frame.unreachableUrl);
    });
    devTools.on('Page.lifecycleEvent', id, ({ frameId, name }) => {
      if (frameId === target && name === 'firstPaint') this.emit('painted');
    });
    devTools.on('Page.loadEventFired', id, () => this.emit('loaded'));
    devTools.on('Page.javascriptDialogOpening', id, ({ type }) => {
      if (type === 'beforeunload') this.emit('leaving');
      // Anything else would freeze the page until somebody answers.
      else this.leave(false);
    });
  }

  /** In front of all windows, with the keyboard. */
  activate(): void {
    this.#devTools.send('Target.activateTarget', { targetId: this.target }).catch(() => {});
  }

  /** Asks nobody. */
  close(): void {
    this.#devTools.send('Target.closeTarget', { targetId: this.target }).catch(() => {});
  }

  navigate(address: string): void {
    // It would overtake the start script, and the page would come without its link.
    void this.#prepared.then(() => this.tell('Page.navigate', { url: address }));
  }

  leave(yes: boolean): void {
    this.tell('Page.handleJavaScriptDialog', { accept: yes });
  }

  tellTheme(theme: 'dark' | 'light'): void {
    this.tell('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-color-scheme', value: theme }] });
  }

  /** Prepares the page and lets it run. Sent in one go: some answers come only after the page runs. */
  prepare(startScript: string, binding: string): void {
    this.tell('Page.enable');
    this.tell('Page.setLifecycleEventsEnabled', { enabled: true });
    this.tell('Runtime.enable');
    this.tell('Runtime.addBinding', { name: binding });
    // It fails only when the page is gone already.
    this.#prepared = this.ask('Page.addScriptToEvaluateOnNewDocument', { source: startScript }).catch(() => {});
    const filter = [{ type: 'iframe' }, { type: 'worker' }];
    this.tell('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter });
    this.tell('Runtime.runIfWaitingForDebugger');
    this.#devTools.on('Runtime.bindingCalled', this.#id, ({ name, payload }) => {
      if (name === binding) this.emit('told', payload);
    });
  }

  /** True when it ran to its end; false too when the page is gone. Counts as something the operator did in the page. */
  async run(expression: string): Promise<boolean> {
    try {
      const { exceptionDetails } = await this.ask('Runtime.evaluate', { expression, awaitPromise: true, userGesture: true });
      return !exceptionDetails;
    } catch {
      return false;
    }
  }

  /** Of the files in a list that the page keeps under this name; a file without a path is left out. */
  async paths(place: string): Promise<string[]> {
    const expression = `globalThis[${JSON.stringify(place)}]`;
    const { result: list } = await this.ask('Runtime.evaluate', { expression, objectGroup: place });
    if (!list.objectId) return [];
    const { result: files } = await this.ask('Runtime.getProperties', { objectId: list.objectId, ownProperties: true });
    const asked = files.flatMap(({ value }) => (value?.className === 'File' && value.objectId ? [value.objectId] : []));
    const found = await Promise.all(asked.map((objectId) => this.ask('DOM.getFileInfo', { objectId })));
    this.tell('Runtime.releaseObjectGroup', { objectGroup: place });
    return found.map(({ path }) => path).filter((path) => path !== '');
  }

  /** What the browser tells of this document alone. */
  hear<E extends keyof ProtocolMapping.Events>(event: E, listener: (about: ProtocolMapping.Events[E][0]) => void): Off {
    return this.#devTools.on(event, this.#id, listener);
  }

  readonly ask: DevTools['send'] = (method, params) => this.#devTools.send(method, params, this.#id);

  /** For what needs no answer. It fails only when the page has just ended, and that is told by `crashed` or `closed`. */
  readonly tell = (...command: Parameters<DevTools['send']>): void => {
    this.ask(...command).catch(() => {});
  };
}
