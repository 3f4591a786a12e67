import type { Emits, Off } from './desktop.ts';

export class Events<E extends { [K in keyof E]: unknown[] }> implements Emits<E> {
  readonly #listeners: { [K in keyof E]?: Set<(...about: E[K]) => void> } = {};

  on<K extends keyof E>(event: K, listener: (...about: E[K]) => void): Off {
    const listeners = this.#listeners[event] ?? new Set();
    this.#listeners[event] = listeners.add(listener);
    return () => listeners.delete(listener);
  }

  /** After the code that runs now, in the order of the events: nobody sees one inside the call that caused it. */
  emit<K extends keyof E>(event: K, ...about: E[K]): void {
    queueMicrotask(() => {
      for (const listener of [...(this.#listeners[event] ?? [])]) {
        try {
          listener(...about);
        } catch (error) {
          // Reported as uncaught, but the other listeners have been told.
          queueMicrotask(() => {
            throw error;
          });
        }
      }
    });
  }
}
