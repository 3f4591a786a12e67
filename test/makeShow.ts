/*
 * Builds a `ShowEngine` with real layers and a real resolver over an opened church, for tests that
 * need no page. What the engine needs from outside gets a quiet default, and whatever the caller
 * passes replaces it.
 */
import { Layers } from '../src/main/show/Layers.ts';
import { Resolver } from '../src/main/show/Resolver.ts';
import { ShowEngine, type ShowEngineNeeds } from '../src/main/show/ShowEngine.ts';
import type { openChurch } from './church.ts';

/** The show of the sample church's Sunday. */
export function makeShow(church: Awaited<ReturnType<typeof openChurch>>, { onLayers = () => {}, ...needs }: ShowNeeds = {}) {
  const { clock, services, settings } = church;
  const layers = new Layers({ clock, onChange: onLayers });
  const show = new ShowEngine({
    clock,
    layers,
    resolver: new Resolver({ ...church, templateFor: (kind) => settings.get(`templates.${kind}`) }),
    serviceItems: () => services.items('sunday'),
    overrideThemes: () => [],
    logo: () => ({ kind: 'color', color: '#8b5cf6' }),
    clockFormat: () => '24h',
    // Does nothing: a test that cares about saved items passes its own `saveItem`.
    saveItem() {},
    onChange() {},
    // A failure that nobody waits for ends the test.
    log: { inBackground: (_what, work) => void work },
    ...needs,
  });
  return { show, layers };
}

/**
 * `onLayers` goes to the layers; the rest goes to the engine.
 */
interface ShowNeeds extends Partial<ShowEngineNeeds> {
  onLayers?(): void;
}
