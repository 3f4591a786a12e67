import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import type { Passage } from '../../shared/scripture/bibles.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';
import {
  MAX_SCRIPTURE_SNAPSHOTS,
  MAX_SNAPSHOT_VERSES,
  type Schedule,
  type ScheduleTarget,
  type ScriptureSnapshot,
} from '../../shared/show/schedules.ts';
import type { Programme } from './programme.ts';

export interface ScriptureSources {
  programme(target: ScheduleTarget): Programme;
  /** False for texts that only this computer may show. */
  mayCopy(translation: string): boolean;
  bibles: {
    passage(translation: string, passage: PassageRef): Promise<Passage>;
    /** "KJV" */
    label(translation: string): string;
    /** "John 3:16" */
    reference(passage: PassageRef, translation: string): string;
  };
}

type Asked = Pick<ScriptureSnapshot, 'translation' | 'passage'>;

/** Puts the words of their passages into schedules, for players that lack the translation. */
export async function withScripture(schedules: readonly Schedule[], sources: ScriptureSources): Promise<Schedule[]> {
  // Many schedules play the same service.
  const read = new Map<string, ScriptureSnapshot | null>();
  const whole: Schedule[] = [];
  for (const { scripture: saved = [], ...schedule } of schedules) {
    const scripture: ScriptureSnapshot[] = [];
    for (const asked of scriptureOf(schedule.target, sources).slice(0, MAX_SCRIPTURE_SNAPSHOTS)) {
      const key = keyOf(asked);
      if (!read.has(key)) read.set(key, await readPassage(asked, sources));
      const snapshot = read.get(key) ?? saved.find((one) => keyOf(one) === key);
      if (snapshot) scripture.push(snapshot);
    }
    whole.push(scripture.length > 0 ? { ...schedule, scripture } : schedule);
  }
  return whole;
}

/** Each passage once, also that of the item which may follow. */
function scriptureOf(target: ScheduleTarget, { programme, mayCopy }: ScriptureSources): Asked[] {
  const { drafts, following } = programme(target);
  const asked = new Map<string, Asked>();
  for (const draft of following ? [...drafts, following] : drafts) {
    for (const one of passagesOf(draft)) if (mayCopy(one.translation)) asked.set(keyOf(one), one);
  }
  return [...asked.values()];
}

function passagesOf(draft: ItemDraft): Asked[] {
  if (draft.type !== 'scripture') return [];
  const { translation, secondTranslation, passage } = draft;
  return [translation, secondTranslation].flatMap((id) => (id === null ? [] : { translation: id, passage }));
}

/** Null for a passage that cannot be read now. */
async function readPassage({ translation, passage }: Asked, { bibles }: ScriptureSources): Promise<ScriptureSnapshot | null> {
  // Hundreds of passages in one go would hold up the show.
  await new Promise(setImmediate);
  try {
    const { verses } = await bibles.passage(translation, passage);
    if (verses.length === 0) return null;
    return {
      translation,
      passage,
      label: bibles.label(translation),
      reference: bibles.reference(passage, translation),
      verses: verses.slice(0, MAX_SNAPSHOT_VERSES).map(({ ref, text }) => {
        return { ref, text, reference: bibles.reference({ start: ref, end: ref }, translation) };
      }),
    };
  } catch {
    // The words that were saved before are as good.
    return null;
  }
}

const keyOf = ({ translation, passage: { start, end } }: Asked): string =>
  [translation, ...[start, end].flatMap(({ book, chapter, verse }) => [book, chapter, verse])].join(' ');
