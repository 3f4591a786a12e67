/** The computer that plays the schedules. */
export interface AutomationDevice {
  id: string;
  name: string;
}

/** What became of a schedule at one of its times. */
export interface AutomationLogEntry {
  /** For a missed one, the time at which it was due. */
  at: number;
  scheduleId: string;
  /** As the schedule was called then. */
  name: string;
  outcome: 'missed' | 'started' | 'done' | 'failed' | 'skipped';
  reason: string | null;
}

/** Two schedules that would run into each other; `a` begins first. */
export interface Overlap {
  a: string;
  b: string;
  /** When the later one is due. */
  at: number;
}

/** A time that passed while nobody could play it. */
export interface MissedTime {
  scheduleId: string;
  name: string;
  at: number;
}

/** What plays by itself on this computer. All times are in ms since 1970. */
export interface AutomationStatus {
  /** The next time of each schedule that is on, the soonest first. */
  upcoming: { scheduleId: string; at: number }[];
  running: {
    scheduleId: string;
    name: string;
    startedAt: number;
    /** The title of its present item; empty before the first. */
    step: string;
  } | null;
  missed: MissedTime[];
  overlaps: Overlap[];
  /** Schedules that are due soon and cannot be played so far. */
  warnings: { scheduleId: string; text: string }[];
  /** The newest last. */
  log: AutomationLogEntry[];
}

/** A web player that can run the automation is present under such a name. */
export const PLAYER_PRESENCE_PREFIX = 'Player: ';

/** A web player has no id of its own: it is known by its name, as everybody can work it out. */
export function playerDeviceId(presenceName: string): string {
  let hash = 0x811c9dc5;
  for (const letter of presenceName) hash = Math.imul(hash ^ (letter.codePointAt(0) ?? 0), 0x01000193) >>> 0;
  return `player-${hash.toString(16).padStart(8, '0')}`;
}

export const isPlayerDevice = (device: AutomationDevice | null | undefined): boolean =>
  device?.name.startsWith(PLAYER_PRESENCE_PREFIX) === true && device.id === playerDeviceId(device.name);
