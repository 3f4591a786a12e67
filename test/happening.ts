import type { Emits, Off } from '../src/desktop/desktop.ts';

/** What happens outside the program, and every message on its way, takes a turn of the loop of its own. All of it keeps its order. */
export const later = (happen: () => void): void => void setImmediate(happen);

export interface Emitter<E extends { [K in keyof E]: unknown[] }> extends Emits<E> {
  emit<K extends keyof E>(event: K, ...about: E[K]): void;
}

export function emitter<E extends { [K in keyof E]: unknown[] }>(): Emitter<E> {
  const listeners: { [K in keyof E]?: Set<{ hear(...about: E[K]): void }> } = {};
  return {
    on(event, hear): Off {
      const listener = { hear };
      const heard = listeners[event] ?? new Set();
      listeners[event] = heard.add(listener);
      return () => void heard.delete(listener);
    },
    emit(event, ...about) {
      for (const listener of [...(listeners[event] ?? [])]) listener.hear(...about);
    },
  };
}
