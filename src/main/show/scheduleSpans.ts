import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import { countdownEnd } from '../../shared/show/countdownEnd.ts';
import { occurrencesBetween } from '../../shared/show/occurrences.ts';
import type { Schedule } from '../../shared/show/schedules.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';
import type { Span } from './findOverlaps.ts';
import { mediaLength } from './mediaTimes.ts';
import { programmeOf } from './programme.ts';
import { mediaTurn } from './ScheduleRun.ts';

export interface SpanSources {
  media: MediaRepo;
  /** Of any service, as it is now. */
  itemsOf(serviceId: string): ServiceItem[];
  /** As the lists of the studio count them. */
  slideCount(draft: ItemDraft): number;
}

const AHEAD_MS = 7 * 86_400_000;
const MAX_TIMES = 30;
/** The least that a run counts for, also one that only loads something into Preview. */
const SHORTEST_RUN_MS = 60_000;

/** For many schedules: when each plays in the next days, and about how long. Services and items are looked up once. */
export function scheduleSpans({ media, itemsOf, slideCount }: SpanSources, now: number): (schedule: Schedule) => Span[] {
  const items = remembered(itemsOf);
  const lengthOf = remembered((draft: ItemDraft) => mediaLength(draft, media));
  const slidesOf = remembered(slideCount);

  function turnOf(draft: ItemDraft, schedule: Schedule): number {
    if (draft.type === 'lowerThird') return (schedule.overlaySeconds ?? 0) * 1000;
    if (draft.type === 'countdown') {
      const { mode, time, seconds } = draft.countdown;
      return Math.max(0, countdownEnd(mode, time, seconds, now) - now);
    }
    const length = lengthOf(draft);
    return length === null ? Math.max(1, slidesOf(draft)) * schedule.slideSeconds * 1000 : mediaTurn(schedule, length);
  }

  return (schedule) => {
    const { id, target, when, destination } = schedule;
    const times = occurrencesBetween(when, now, now + AHEAD_MS, MAX_TIMES);
    if (times.length === 0) return [];
    let length = 0;
    if (destination === 'live') {
      const { drafts } = programmeOf(target, target.kind === 'drafts' ? [] : items(target.serviceId));
      for (const draft of drafts) length += turnOf(draft, schedule);
    }
    return times.map((from) => ({ scheduleId: id, from, to: from + Math.max(SHORTEST_RUN_MS, length) }));
  };
}

/** Asks once for each. */
function remembered<Asked, Answer>(ask: (asked: Asked) => Answer): (asked: Asked) => Answer {
  const known = new Map<Asked, Answer>();
  return (asked) => {
    const before = known.get(asked);
    if (before !== undefined) return before;
    const answer = ask(asked);
    known.set(asked, answer);
    return answer;
  };
}
