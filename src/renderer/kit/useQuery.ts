import { useEffect, useState } from 'react';
import { reuse } from './reuse.ts';
import { errorText, setError, useStudio } from './studio.ts';

/** The answer of a call, asked for again when the library or one of `about` changes; what was there stays until the next one comes. */
export function useQuery<Answer>(load: () => Promise<Answer>, about: readonly unknown[], initial: Answer): Answer {
  const revision = useStudio(({ state }) => state?.revision);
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
