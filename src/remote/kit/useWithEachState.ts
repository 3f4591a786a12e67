import { useEffect, useState } from 'react';
import type { ApiState } from '../../shared/remote/apiState.ts';

/**
 * What the computer answers to `load`, which is asked with every state that it sends: any edit there may have changed it. The last
 * answer stays until the next one is there, also while `load` is null and nothing is asked.
 */
export function useWithEachState<Answer>(state: ApiState, load: (() => Promise<Answer | null>) | null, onFailed = () => {}): Answer | null {
  const [answer, setAnswer] = useState<Answer | null>(null);
  const isAsked = load !== null;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the functions are others at each drawing, and ask the same
  useEffect(() => {
    if (!load) return;
    let isWanted = true;
    void load().then((given) => {
      if (!isWanted) return;
      if (given === null) onFailed();
      else setAnswer(given);
    });
    return () => {
      isWanted = false;
    };
  }, [state, isAsked]);
  return answer;
}
