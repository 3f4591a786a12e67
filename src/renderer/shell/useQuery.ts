import { useEffect, useState } from 'react';
import { reuse } from './reuse.ts';
import { errorText, setError } from './studio.ts';

/** The answer of a call, asked for again when one of `about` changes; until then what was there stays. */
export function useQuery<Answer>(load: () => Promise<Answer>, about: readonly unknown[], initial: Answer): Answer {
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
  }, [...about]);
  return answer;
}
