import { type MidiMessage, parseMidi } from '../../../shared/remote/midi.ts';
import { errorText } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';

export interface Heard extends MidiMessage {
  /** The name of the device. */
  port: string;
  /** It was made for a cue to learn: none runs by it. */
  learned: boolean;
}

/** A fader that is pushed to be learned says many things. When it has been still for so long, it has said them all. */
const STILL_MS = 300;

/** The MIDI devices of this computer, as they are plugged in. */
export class MidiPorts {
  #access: MIDIAccess | null = null;
  #opening: Promise<boolean> | null = null;
  #error: string | null = null;
  readonly #listeners = new Set<(heard: Heard) => void>();
  readonly #watchers = new Set<() => void>();
  #learner: ((message: MidiMessage) => void) | null = null;
  /** What was learned last, and when it was last moved. */
  #moving: (MidiMessage & { at: number }) | null = null;

  /** Why there are no devices. */
  get error(): string | null {
    return this.#error;
  }

  /** True as soon as devices can be heard. Asks again after a refusal. */
  open(): Promise<boolean> {
    this.#opening ??= this.#open().finally(() => {
      if (!this.#access) this.#opening = null;
    });
    return this.#opening;
  }

  inputs(): string[] {
    return [...(this.#access?.inputs.values() ?? [])].map(inputName);
  }

  outputs(): string[] {
    return [...(this.#access?.outputs.values() ?? [])].map(({ name }) => name || getT()('midiIn.output'));
  }

  /** Hears every device; the answer ends that. */
  onMessage(listener: (heard: Heard) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** After a device has come or gone. */
  onDevicesChanged(watcher: () => void): () => void {
    this.#watchers.add(watcher);
    return () => this.#watchers.delete(watcher);
  }

  /** Gives the next message to a cue that is being learned; the answer ends the wait for it. */
  learn(learner: (message: MidiMessage) => void): () => void {
    this.#learner = learner;
    return () => {
      if (this.#learner === learner) this.#learner = null;
    };
  }

  /** To every device. */
  send(messages: readonly number[][]): void {
    for (const output of this.#access?.outputs.values() ?? []) {
      try {
        for (const message of messages) output.send(message);
      } catch (error) {
        // The others still hear it.
        orv.logError(`MIDI could not be sent to ${output.name}: ${errorText(error)}`);
      }
    }
  }

  async #open(): Promise<boolean> {
    if (!('requestMIDIAccess' in navigator)) {
      this.#error = getT()('midiIn.notAvailable');
      return false;
    }
    try {
      const access = await navigator.requestMIDIAccess({ sysex: false });
      this.#access = access;
      this.#error = null;
      this.#attach(access);
      access.onstatechange = () => {
        this.#attach(access);
        for (const watcher of this.#watchers) watcher();
      };
      return true;
    } catch (error) {
      this.#error = getT()('midiIn.couldNotStart', { message: errorText(error) });
      return false;
    }
  }

  #attach({ inputs }: MIDIAccess): void {
    for (const input of inputs.values()) {
      // A property, not a listener: a device that is attached again is still heard once.
      input.onmidimessage = ({ data }) => {
        const message = data && parseMidi(data);
        if (message) this.#hear(message, inputName(input));
      };
    }
  }

  #hear(message: MidiMessage, port: string): void {
    const learner = this.#learner;
    const learned = learner !== null || this.#stillMoves(message);
    if (learned) this.#moving = { ...message, at: performance.now() };
    this.#learner = null;
    learner?.(message);
    for (const listener of this.#listeners) listener({ ...message, port, learned });
  }

  #stillMoves({ message, channel, number }: MidiMessage): boolean {
    const fader = this.#moving;
    if (message !== 'cc' || fader?.message !== 'cc' || fader.channel !== channel || fader.number !== number) return false;
    return performance.now() - fader.at < STILL_MS;
  }
}

const inputName = ({ name }: MIDIInput): string => name || getT()('midiIn.input');

/** Of the studio window; opened for the first cue or for the settings, and from then on open. */
export const midi = new MidiPorts();
