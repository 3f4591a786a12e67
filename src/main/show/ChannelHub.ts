/*
 * Keeps the channels and their loops, with the saved configs deciding which ones exist. Showing,
 * stepping and clearing look the id up there first, then reach a running Channel that is made on
 * first use and kept in a map. A change to a config goes out through save and is then announced
 * with onChange. A Channel reads its loop back through a callback, so new settings need no new
 * Channel.
 */
import { randomUUID } from 'node:crypto';
import { failure } from '../../i18n/said.ts';
import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import { type ChannelConfig, type ChannelLoop, channelName, cleanLoop, MAX_CHANNELS } from '../../shared/show/channels.ts';
import type { ShowTarget } from '../../shared/show/showTarget.ts';
import { Channel, type ChannelNeeds } from './Channel.ts';

export interface ChannelHubNeeds extends Omit<ChannelNeeds, 'loop'> {
  /** Of the open service, in their order. */
  serviceItems(): ServiceItem[];
  /** As they are saved. */
  configs(): ChannelConfig[];
  save(configs: ChannelConfig[]): void;
}

/**
 * Used for new channels, and as the answer to a running channel whose config is gone.
 */
const EMPTY_LOOP = cleanLoop(null);

/** Runs a channel for each that is saved. */
export class ChannelHub {
  readonly #needs: ChannelHubNeeds;
  readonly #channels = new Map<string, Channel>();

  constructor(needs: ChannelHubNeeds) {
    this.#needs = needs;
  }

  /** Loops that ran when the program ended begin anew. */
  start(): void {
    const { configs, log } = this.#needs;
    // Goes straight to the channel, since `on` is already saved and nothing has to be written.
    for (const { id, name, loop } of configs()) if (loop.on) log.inBackground(`Channel ${name}`, this.#channel(id).startLoop());
  }

  stop(): void {
    // The saved `on` is left as it is, which is what lets start() find these loops again.
    for (const channel of this.#channels.values()) channel.stop();
  }

  /** In the order in which they were made. */
  list(): { config: ChannelConfig; channel: Channel }[] {
    return this.#needs.configs().map((config) => ({ config, channel: this.#channel(config.id) }));
  }

  config(id: string): ChannelConfig | null {
    return this.#needs.configs().find((config) => config.id === id) ?? null;
  }

  /** Null when there is no such channel. */
  find(id: string | null): Channel | null {
    return id !== null && this.config(id) ? this.#channel(id) : null;
  }

  /** Answers the id. */
  create(name: string): string {
    const { configs, save, onChange } = this.#needs;
    const before = configs();
    if (before.length >= MAX_CHANNELS) throw failure('errors.maxChannels', { max: MAX_CHANNELS });
    // The first eight characters of a UUID are the hex digits before its first hyphen.
    const id = `ch-${randomUUID().slice(0, 8)}`;
    save([...before, { id, name, loop: EMPTY_LOOP }]);
    onChange();
    return id;
  }

  rename(id: string, name: string): void {
    this.#change(id, (config) => ({ name: channelName(name, config.name) }));
  }

  remove(id: string): void {
    const { configs, save, onChange } = this.#needs;
    // Stopped while it is still in the map; once deleted there, stop() would no longer reach it.
    this.#channels.get(id)?.stop();
    this.#channels.delete(id);
    save(configs().filter((config) => config.id !== id));
    onChange();
  }

  async show(id: string, target: ShowTarget): Promise<void> {
    await this.#known(id).show(this.#find(target));
  }

  async next(id: string): Promise<void> {
    await this.#known(id).next();
  }

  async previous(id: string): Promise<void> {
    await this.#known(id).previous();
  }

  clear(id: string): void {
    this.#known(id).clear();
  }

  /** A loop that runs goes on with it from its next step; one that does not run is not started by this. */
  setLoop(id: string, { items, everySec }: ChannelLoop): void {
    // Fails for an unknown id, which #change alone would pass over without a word.
    this.#known(id);
    // `on` comes from the saved loop, so one that a caller passes in has no effect.
    this.#change(id, ({ loop }) => ({ loop: cleanLoop({ items, everySec, on: loop.on }) }));
  }

  /** At its end. */
  addToLoop(id: string, target: ShowTarget): void {
    const loop = this.config(id)?.loop;
    if (loop) this.setLoop(id, { ...loop, items: [...loop.items, this.#find(target)] });
  }

  async startLoop(id: string): Promise<void> {
    // An unknown channel and an empty loop both end here, before `on` is saved.
    if (!this.config(id)?.loop.items.length) return;
    // Saved before the start, so that the channel finds `on` set when it reads its loop.
    this.#change(id, ({ loop }) => ({ loop: { ...loop, on: true } }));
    await this.#channel(id).startLoop();
  }

  stopLoop(id: string): void {
    const channel = this.#known(id);
    this.#change(id, ({ loop }) => ({ loop: { ...loop, on: false } }));
    channel.stopLoop();
  }

  #channel(id: string): Channel {
    // The callback looks the config up at each call, so it must not be replaced by the loop as it
    // is now.
    const made = this.#channels.get(id) ?? new Channel({ ...this.#needs, loop: () => this.config(id)?.loop ?? EMPTY_LOOP });
    this.#channels.set(id, made);
    return made;
  }

  #known(id: string): Channel {
    const channel = this.find(id);
    if (!channel) throw failure('errors.channelGone');
    return channel;
  }

  /**
   * `change` gives just the fields to replace, and the other configs pass through. For an unknown
   * id the list is still saved and announced.
   */
  #change(id: string, change: (config: ChannelConfig) => Partial<ChannelConfig>): void {
    const { configs, save, onChange } = this.#needs;
    save(configs().map((config) => (config.id === id ? { ...config, ...change(config) } : config)));
    onChange();
  }

  /**
   * A draft is taken as it comes; an id must belong to an item of the open service that is not a
   * header.
   */
  #find(target: ShowTarget): ItemDraft {
    if ('draft' in target) return target.draft;
    const item = this.#needs.serviceItems().find(({ id }) => id === target.serviceItemId);
    if (!item || item.type === 'header') throw failure('errors.itemGone');
    return item;
  }
}
