/** Sound that comes so much later than what was before it lets one expect was not spoken right after it. */
const GAP_MS = 1000;

/** When the sound of one connection was heard. The service counts only the sound that it gets, so a microphone that is away stops its time. */
export class SoundTimes {
  /** Where sound went on after a gap, and when that was. */
  readonly #runs: { fromMs: number; at: number }[] = [];
  #soundMs = 0;

  /** So much sound, which ended at `at`. */
  add(ms: number, at: number): void {
    const startedAt = at - ms;
    const expectedAt = this.heardAt(this.#soundMs);
    if (expectedAt === null || Math.abs(startedAt - expectedAt) > GAP_MS) this.#runs.push({ fromMs: this.#soundMs, at: startedAt });
    this.#soundMs += ms;
  }

  /** When the connection had got so much sound; null when it got none. */
  heardAt(soundMs: number): number | null {
    const run = this.#runs.findLast(({ fromMs }) => fromMs < soundMs) ?? this.#runs[0];
    return run ? Math.round(run.at + soundMs - run.fromMs) : null;
  }
}
