import { useEffect, useState } from 'react';
import type { BackupListing } from '../../../shared/backup/backups.ts';
import { errorText, setError, useStudio } from '../../kit/studio.ts';

interface Listing {
  /** Null until the folder has been read, and when it cannot be. */
  listing: BackupListing | null;
  /** Why it cannot be read. */
  problem: string | null;
  /** For what changes the backups or the trash without a change of the status. */
  readAgain: () => void;
}

/** What lies in the folder of backups. */
export function useListing(): Listing {
  const lastAt = useStudio(({ state }) => state?.backups.lastAt);
  const running = useStudio(({ state }) => state?.backups.running);
  const folder = useStudio(({ state }) => state?.backups.folder);
  const [actions, setActions] = useState(0);
  const [{ listing, problem }, setRead] = useState<Omit<Listing, 'readAgain'>>({ listing: null, problem: null });

  // biome-ignore lint/correctness/useExhaustiveDependencies: it is read whenever one of them changes
  useEffect(() => {
    let wanted = true;
    function fail(error: unknown) {
      if (!wanted) return;
      setError(errorText(error));
      setRead({ listing: null, problem: errorText(error) });
    }
    orv.backups.list().then((next) => wanted && setRead({ listing: next, problem: null }), fail);
    return () => {
      wanted = false;
    };
  }, [lastAt, running, folder, actions]);

  return {
    // A slow folder takes a while to answer; what lay in another one cannot be restored from it.
    listing: listing?.folder === folder ? listing : null,
    problem,
    readAgain: () => setActions((count) => count + 1),
  };
}
