import type { EndReason } from '../../desktop/desktop.ts';
import type { RecoveryStatus } from '../../shared/outputs/recovery.ts';
import type { Clock } from '../base/clock.ts';
import { crashReason, LOOP_CRASHES, recent } from '../base/crashes.ts';
import type { Log } from '../base/log.ts';

const HUNG_AFTER_MS = 1000;
const KILL_AFTER_MS = 1600;
const READY_TIMEOUT_MS = 8000;
const MAX_PAUSE_MS = 5000;

export interface RendererGuardNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn' | 'error'>;
  /** The page hangs and its last picture still stands on the screen: it is to be kept. */
  snapshot(): void;
  /** Ends the page's process by force; `gone` must follow. */
  kill(): void;
  /** Loads the page afresh. Until `release` nothing that it draws may count as its picture. */
  reload(): void;
  /** The page shows itself again. */
  release(): void;
  /** The status has changed. */
  changed(): void;
}

/** Watches one output page: notices when it hangs or ends, brings it back, and gives up when that does not help. */
export class RendererGuard {
  readonly #needs: RendererGuardNeeds;
  /** Begins every line in the log. */
  label: string;
  #phase: 'starting' | 'live' | 'holding' | 'crash-loop' = 'starting';
  #reason: string | null = null;
  #holdingSince: number | null = null;
  /** Silent, but its process has not ended yet. */
  #hung = false;
  /** Its end was asked for here. */
  #killed = false;
  #reloadedAt: number | null = null;
  readonly #bornAt: number;
  #lastBeat: number;
  #pauseUntil = 0;
  #crashes: number[] = [];
  #lastRecoveryMs: number | null = null;
  #recoveredAt: number | null = null;

  constructor(label: string, needs: RendererGuardNeeds) {
    this.#needs = needs;
    this.label = label;
    this.#bornAt = needs.clock.now();
    this.#lastBeat = this.#bornAt;
  }

  /** What the page draws is its picture. */
  get live(): boolean {
    return this.#phase === 'live';
  }

  get inCrashLoop(): boolean {
    return this.#phase === 'crash-loop';
  }

  status(): RecoveryStatus {
    return {
      state: this.#phase === 'starting' ? 'live' : this.#phase,
      reason: this.#reason,
      holdingSince: this.#holdingSince,
      lastRecoveryMs: this.#lastRecoveryMs,
      recoveredAt: this.#recoveredAt,
      crashes: recent(this.#crashes, this.#needs.clock.now()).length,
    };
  }

  beat(): void {
    this.#lastBeat = this.#needs.clock.now();
    if (!this.#hung || this.#killed) return;
    this.#needs.log.info(`${this.label} is responding again`);
    this.#recover();
  }

  /** The page says beforehand that it will be silent. */
  expectPause(ms: number): void {
    const now = this.#needs.clock.now();
    this.#lastBeat = now;
    this.#pauseUntil = Math.max(this.#pauseUntil, now + Math.min(Math.max(ms, 0), MAX_PAUSE_MS));
  }

  loaded(): void {
    this.#lastBeat = this.#needs.clock.now();
  }

  /** The page has drawn the layers that it was given. */
  ready(): void {
    this.#lastBeat = this.#needs.clock.now();
    if (this.#phase === 'starting') {
      this.#phase = 'live';
      this.#needs.changed();
    } else if (this.#phase === 'holding' && !this.#hung) this.#recover();
  }

  gone(reason: EndReason): void {
    const { clock, log, changed } = this.#needs;
    const now = clock.now();
    const words = this.#killed ? 'not responding' : crashReason(reason);
    this.#crashes = [...recent(this.#crashes, now), now];
    this.#hold(words);
    if (this.#crashes.length <= LOOP_CRASHES) {
      log.error(`${this.label} renderer ${words}; holding its last frame and reloading`);
      this.#reload();
      return;
    }
    this.#phase = 'crash-loop';
    this.#reloadedAt = null;
    log.error(
      `${this.label} ${words} ${this.#crashes.length} times in a minute, so it is not being reloaded again. Holding its last frame until it is reloaded from the studio.`,
    );
    changed();
  }

  /** The system finds that the page does not answer. */
  unresponsive(): void {
    if (this.live && this.#needs.clock.now() > this.#pauseUntil) this.#hang();
  }

  /** By the operator; a crash loop begins to count again. */
  manualReload(): void {
    this.#crashes = [];
    this.#hold(this.#reason ?? 'reloaded');
    this.#needs.log.info(`${this.label} reloaded from the studio`);
    this.#reload();
  }

  /** Every quarter of a second. When this process itself was `stalled`, missed heartbeats prove nothing. */
  tick(stalled: boolean): void {
    const now = this.#needs.clock.now();
    if (stalled) {
      this.#lastBeat = now;
      return;
    }
    const silentMs = now - Math.max(this.#lastBeat, this.#pauseUntil);
    if (this.#phase === 'starting' && now - this.#bornAt > READY_TIMEOUT_MS) this.#showUnready(now);
    else if (this.live && silentMs > HUNG_AFTER_MS) this.#hang();
    else if (this.#phase === 'holding') this.#watchHeld(now, silentMs);
  }

  #showUnready(now: number): void {
    const { log, release, changed } = this.#needs;
    log.warn(`${this.label} did not report drawing its layers after loading; showing it anyway`);
    this.#phase = 'live';
    this.#lastBeat = now;
    release();
    changed();
  }

  #watchHeld(now: number, silentMs: number): void {
    const { log } = this.#needs;
    if (this.#hung) {
      if (this.#killed || silentMs <= KILL_AFTER_MS) return;
      log.warn(`${this.label} has not answered for ${silentMs} ms; ending its renderer`);
      this.#kill();
      return;
    }
    if (this.#reloadedAt === null || now - this.#reloadedAt <= READY_TIMEOUT_MS) return;
    if (this.#lastBeat > this.#reloadedAt && silentMs < HUNG_AFTER_MS) {
      log.warn(`${this.label} reloaded but did not report drawing its layers; showing it anyway`);
      this.#recover();
      return;
    }
    log.warn(`${this.label} did not come back after reloading; ending its renderer`);
    this.#reloadedAt = null;
    this.#kill();
  }

  #hang(): void {
    const { clock, log, snapshot, changed } = this.#needs;
    this.#phase = 'holding';
    this.#hung = true;
    this.#reason = 'not responding';
    this.#holdingSince = Math.min(clock.now(), this.#lastBeat);
    log.warn(`${this.label} is not responding; holding its last frame`);
    snapshot();
    changed();
  }

  #kill(): void {
    this.#hung = true;
    this.#killed = true;
    this.#needs.kill();
  }

  #hold(reason: string): void {
    this.#phase = 'holding';
    this.#reason = reason;
    this.#holdingSince ??= this.#needs.clock.now();
    this.#hung = false;
    this.#killed = false;
  }

  #reload(): void {
    const now = this.#needs.clock.now();
    this.#reloadedAt = now;
    this.#lastBeat = now;
    this.#needs.reload();
    this.#needs.changed();
  }

  #recover(): void {
    const { clock, log, release, changed } = this.#needs;
    const now = clock.now();
    this.#lastRecoveryMs = this.#holdingSince === null ? null : now - this.#holdingSince;
    this.#recoveredAt = now;
    this.#phase = 'live';
    this.#hung = false;
    this.#reloadedAt = null;
    this.#holdingSince = null;
    this.#lastBeat = now;
    log.info(`${this.label} recovered in ${this.#lastRecoveryMs ?? 0} ms (${this.#reason ?? 'reloaded'})`);
    release();
    changed();
  }
}
