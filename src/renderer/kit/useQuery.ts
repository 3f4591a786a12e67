import { useEffect, useState } from 'react';
import type { ListName } from '../../bridge/state/library.ts';
import { reuse } from './reuse.ts';
import { errorText, setError, useStudio } from './studio.ts';

/** The answer of a call, asked for again when `list` or one of `about` changes; what was there stays until the next one comes. */
export function useQuery<Answer>(list: ListName, load: () => Promise<Answer>, about: readonly unknown[], initial: Answer): Answer {
  const revision = useStudio(({ state }) => state?.revisions[list]);
  const [answer, setAnswer] = useState(initial);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller names what the answer depends on
  useEffect(() => {
    let wanted = true;
    load().then(
      (next) => wanted && setAnswer((old) => reuse(old, next)),
      (error) => wanted && setError(errorText(error)),
    );
    return () => {
      wanted = false;
    };
  }, [revision, ...about]);
  return answer;
}
