import { useCallback, useState } from 'react';
import type { BibleTask } from '../../../shared/scripture/bibles.ts';
import { errorText, notify, setError, useStudio } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';

export type Running = Pick<BibleTask, 'stage' | 'progress'>;

const NONE: readonly BibleTask[] = [];
const BEGINNING: Running = { stage: 'download', progress: 0 };
const tasksNow = () => useStudio.getState().state?.bibleTasks ?? NONE;

/** The downloads under way, and those that failed. */
export function useInstalls() {
  const tasks = useStudio(({ state }) => state?.bibleTasks) ?? NONE;
  /** What the operator has just asked for: until the first news of it comes, he should see that it has begun. */
  const [asked, setAsked] = useState<readonly string[]>([]);

  const install = useCallback(async (id: string) => {
    setAsked((ids) => [...ids, id]);
    try {
      const { abbreviation } = await orv.bible.install(id);
      notify(getT()('bibleLibrary.installed', { name: abbreviation }));
    } catch (error) {
      const reason = errorText(error);
      // The open dialog says it already, in a line that stays.
      const isSaid =
        useStudio.getState().dialog?.kind === 'bibleLibrary' && tasksNow().some((task) => task.id === id && task.error === reason);
      if (!isSaid) setError(reason);
    }
    setAsked((ids) => ids.filter((other) => other !== id));
  }, []);

  return {
    install,
    /** Null when it is not being installed. */
    runningOf(id: string): Running | null {
      const task = tasks.find((other) => other.id === id);
      if (task && task.stage !== 'failed') return task;
      return asked.includes(id) ? BEGINNING : null;
    },
    failed: tasks.filter(({ id, stage }) => stage === 'failed' && !asked.includes(id)),
  };
}
