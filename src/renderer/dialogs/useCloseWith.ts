import { useEffect, useRef } from 'react';

/** Closes the dialog for good when what it is about goes: else it would stand there again after an undo, perhaps in the middle of the show. */
export function useCloseWith(record: unknown, onClose: () => void): void {
  const wasThere = useRef(false);
  const isThere = Boolean(record);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the record comes or goes
  useEffect(() => {
    if (wasThere.current && !isThere) onClose();
    wasThere.current = isThere;
  }, [isThere]);
}
