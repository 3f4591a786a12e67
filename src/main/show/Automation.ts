import { failure, mainT } from '../../i18n/said.ts';
import type { AutomationLogEntry, AutomationStatus, MissedTime } from '../../shared/show/automation.ts';
import { lastOccurrence, nextOccurrence } from '../../shared/show/occurrences.ts';
import type { Schedule } from '../../shared/show/schedules.ts';
import { Alarm } from '../base/Alarm.ts';
import type { Stop } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { Tickets } from '../base/Tickets.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import { findOverlaps, type Span } from './findOverlaps.ts';
import { missingFiles } from './mediaTimes.ts';
import { type Programme, programmeOf } from './programme.ts';
import { ScheduleRun, type ScheduleRunNeeds } from './ScheduleRun.ts';
import { type SpanSources, scheduleSpans } from './scheduleSpans.ts';

export interface AutomationNeeds extends SpanSources, Omit<ScheduleRunNeeds, 'programme' | 'report' | 'onStep'> {
  log: Pick<Log, 'inBackground'>;
  settings: Pick<SettingsRepo, 'get' | 'set'>;
  /** This computer plays the schedules. Asked at each time that comes. */
  isDevice(): boolean;
  /** After each change of the status. */
  onChange(): void;
}

/** A schedule at one of its times. */
interface Due {
  schedule: Schedule;
  at: number;
}

const MAX_WAIT_MS = 60_000;
/** After a longer gap between two looks, the computer has slept. */
const SLEPT_MS = 2 * MAX_WAIT_MS;
/** So long before a schedule is due its files are looked for. */
const PRELOAD_MS = 3_600_000;
const MAX_LOG = 200;

/** Plays schedules at their times, one after the other. What nobody could play at its time is offered, never played late. */
export class Automation {
  readonly #needs: AutomationNeeds;
  readonly #alarm: Alarm;
  #stopLooking: Stop = () => {};
  #isStopped = true;
  #schedules: Schedule[] = [];
  #run: ScheduleRun | null = null;
  /** The highest priority first, then whatever was due first. */
  #waiting: Due[] = [];
  #missed: MissedTime[] = [];
  #upcoming: AutomationStatus['upcoming'] = [];
  #warnings: AutomationStatus['warnings'] = [];
  #overlaps: AutomationStatus['overlaps'] = [];
  readonly #looksAhead = new Tickets();

  constructor(needs: AutomationNeeds) {
    this.#needs = needs;
    this.#alarm = new Alarm(needs.clock);
  }

  /** All is worked out before somebody asks. */
  status(): AutomationStatus {
    return {
      upcoming: this.#upcoming,
      running: this.#run?.status ?? null,
      missed: this.#missed,
      overlaps: this.#overlaps,
      warnings: this.#warnings,
      log: this.#needs.settings.get('automation.log'),
    };
  }

  start(): void {
    this.#isStopped = false;
    this.#schedules = this.#needs.settings.get('automation.schedules');
    for (const { schedule, at } of this.#passed()) this.#miss(schedule, at);
    this.#plan();
  }

  /** The program ends. */
  stop(): void {
    this.#isStopped = true;
    this.#alarm.clear();
    this.#stopLooking();
    this.#looksAhead.take();
    this.#run?.end(null);
  }

  /** The schedules were changed, or another computer plays them. */
  changed(): void {
    if (this.#isStopped) return;
    // What is due by now is played as it was; what is added now for a time that has passed is not.
    this.#look();
    const before = new Map(this.#schedules.map((schedule) => [schedule.id, schedule]));
    this.#schedules = this.#needs.settings.get('automation.schedules');
    const now = new Map(this.#schedules.map((schedule) => [schedule.id, schedule]));
    this.#missed = this.#missed.filter(({ scheduleId }) => now.get(scheduleId)?.enabled);
    this.#waiting = this.#waiting.flatMap(({ schedule: { id }, at }) => {
      const schedule = now.get(id);
      const turnedOff = before.get(id)?.enabled && !schedule?.enabled;
      return schedule && !turnedOff ? [{ schedule, at }] : [];
    });
    this.#plan();
  }

  /** After each change of the show. */
  showChanged(): void {
    this.#run?.showChanged();
  }

  runNow(scheduleId: string): void {
    const schedule = this.#schedules.find(({ id }) => id === scheduleId);
    if (!schedule) return;
    if (!this.#needs.isDevice()) throw failure('automation.needsLaptop');
    this.#forget(scheduleId);
    // Whoever presses twice does not see it twice.
    const isComing = [this.#run, ...this.#waiting].some((one) => one?.schedule.id === scheduleId);
    if (!isComing) this.#begin({ schedule, at: this.#needs.clock.now() });
  }

  skipMissed(scheduleId: string): void {
    const missed = this.#missed.find((time) => time.scheduleId === scheduleId);
    if (!missed) return;
    this.#forget(scheduleId);
    this.#write({ scheduleId, name: missed.name, outcome: 'skipped', reason: mainT()('automationMain.skipped') });
  }

  /** What waits for its turn then plays. */
  stopRunning(): void {
    const run = this.#run;
    if (!run) return;
    run.end(mainT()('automationMain.skipped'));
    this.#ended(run);
  }

  /** Each second it is looked whether the next time has come, so that neither sleep nor a clock that is set makes it late. */
  #plan(): void {
    const { clock, log, onChange } = this.#needs;
    const now = clock.now();
    this.#upcoming = this.#enabled()
      .flatMap(({ id, when }) => {
        const at = nextOccurrence(when, now);
        return at === null ? [] : [{ scheduleId: id, at }];
      })
      .sort((one, other) => one.at - other.at);
    log.inBackground('Looking ahead for the schedules', this.#lookAhead(now));

    const look = () => {
      // Whatever fails now, the next time is waited for.
      try {
        this.#look();
      } finally {
        this.#plan();
      }
    };
    this.#stopLooking();
    this.#alarm.clear();
    // Each look is written into the library. Where nothing is planned, `changed` looks first.
    if (this.#enabled().length > 0) this.#stopLooking = clock.after(MAX_WAIT_MS, look);
    const [next] = this.#upcoming;
    if (next) this.#alarm.set(next.at, look);
    onChange();
  }

  #look(): void {
    const { clock, settings } = this.#needs;
    const now = clock.now();
    const slept = now - (settings.get('automation.checkedAt') ?? now) > SLEPT_MS;
    const due = this.#passed().filter(({ schedule, at }) => {
      const isLate = slept && now - at > SLEPT_MS;
      if (isLate) this.#miss(schedule, at);
      return !isLate;
    });
    for (const one of due.sort(byTurn)) this.#begin(one);
  }

  /** The last time of each schedule since the last look. */
  #passed(): Due[] {
    const { clock, settings } = this.#needs;
    const now = clock.now();
    const since = settings.get('automation.checkedAt') ?? now;
    settings.set('automation.checkedAt', now);
    return this.#enabled().flatMap((schedule) => {
      const at = lastOccurrence(schedule.when, since, now);
      return at === null ? [] : [{ schedule, at }];
    });
  }

  #miss({ id, name }: Schedule, at: number): void {
    if (!this.#needs.isDevice()) return;
    this.#forget(id);
    this.#missed = [...this.#missed, { scheduleId: id, name, at }];
    const t = mainT();
    const time = new Date(at).toLocaleString(t.locale, { dateStyle: 'medium', timeStyle: 'short' });
    this.#write({ at, scheduleId: id, name, outcome: 'missed', reason: t('automationMain.notRunning', { time }) });
  }

  #forget(missedId: string): void {
    this.#missed = this.#missed.filter(({ scheduleId }) => scheduleId !== missedId);
  }

  #begin(due: Due): void {
    const { schedule } = due;
    const run = this.#run;
    if (!this.#needs.isDevice()) return;
    if (!run) {
      this.#play(schedule);
    } else if (schedule.interrupt === 'interrupt' && schedule.priority > run.schedule.priority) {
      run.end(mainT()('automationMain.interruptedBy', { name: schedule.name }));
      this.#play(schedule, run);
    } else {
      this.#waiting = [...this.#waiting, due].sort(byTurn);
      this.#needs.onChange();
    }
  }

  #play(schedule: Schedule, interrupted: ScheduleRun | null = null): void {
    const { log, onChange } = this.#needs;
    const run = new ScheduleRun(
      {
        ...this.#needs,
        programme: ({ target }) => this.#programme(target),
        report: ({ id, name }, outcome, reason) => this.#write({ scheduleId: id, name, outcome, reason }),
        onStep: onChange,
      },
      schedule,
      interrupted,
    );
    this.#run = run;
    onChange();
    log.inBackground(
      `Playing the schedule ${schedule.name}`,
      run.play().finally(() => this.#ended(run)),
    );
  }

  /** One that ends late has been followed by another. */
  #ended(run: ScheduleRun): void {
    if (this.#run !== run) return;
    this.#run = null;
    this.#needs.onChange();
    const next = this.#isStopped ? undefined : this.#waiting.shift();
    if (next) this.#play(next.schedule);
  }

  #enabled(): Schedule[] {
    return this.#schedules.filter(({ enabled }) => enabled);
  }

  #programme(target: Schedule['target']): Programme {
    return programmeOf(target, target.kind === 'drafts' ? [] : this.#needs.itemsOf(target.serviceId));
  }

  #findMissingFiles(now: number): void {
    const { media, fetchMissing } = this.#needs;
    const soon = new Set(this.#upcoming.filter(({ at }) => at <= now + PRELOAD_MS).map(({ scheduleId }) => scheduleId));
    this.#warnings = this.#schedules.flatMap(({ id, target }) => {
      const names = soon.has(id) ? missingFiles(this.#programme(target).drafts, media) : [];
      return names.length > 0 ? [{ scheduleId: id, text: mainT()('automationMain.filesMissing', { names: names.join(', ') }) }] : [];
    });
    if (this.#warnings.length > 0) fetchMissing();
  }

  /** In small steps: with many schedules of long services it takes longer than the show may wait. */
  async #lookAhead(now: number): Promise<void> {
    const newest = this.#looksAhead.take();
    this.#findMissingFiles(now);
    const spansOf = scheduleSpans(this.#needs, now);
    const spans: Span[] = [];
    for (const schedule of this.#enabled()) {
      spans.push(...spansOf(schedule));
      await new Promise(setImmediate);
      if (!newest()) return;
    }
    this.#overlaps = findOverlaps(spans);
    this.#needs.onChange();
  }

  #write(entry: Omit<AutomationLogEntry, 'at'> & { at?: number }): void {
    const { clock, settings } = this.#needs;
    const log = [...settings.get('automation.log'), { at: clock.now(), ...entry }];
    settings.set('automation.log', log.slice(-MAX_LOG));
  }
}

const byTurn = (one: Due, other: Due): number => other.schedule.priority - one.schedule.priority || one.at - other.at;
