import { useEffect, useRef, useState } from 'react';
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

interface Answer extends Omit<Listing, 'readAgain'> {
  /** The status when it was asked for. */
  of: string | null;
  folder: string | undefined;
}

/** What lies in the folder of backups. It is read again whenever it may have changed, but once at a time: a folder that is silent holds up the next. */
export function useListing(): Listing {
  const folder = useStudio(({ state }) => state?.backups.folder);
  const lastAt = useStudio(({ state }) => state?.backups.lastAt);
  const running = useStudio(({ state }) => state?.backups.running);
  const [actions, setActions] = useState(0);
  const [answer, setAnswer] = useState<Answer>({ of: null, folder, listing: null, problem: null });
  const asking = useRef(false);
  const present = JSON.stringify([folder, lastAt, running, actions]);

  useEffect(() => {
    if (asking.current || answer.of === present) return;
    asking.current = true;
    const take = (listing: BackupListing | null, problem: string | null) => {
      asking.current = false;
      setAnswer({ of: present, folder, listing, problem });
    };
    orv.backups.list().then(
      (listing) => take(listing, null),
      (error) => {
        setError(errorText(error));
        take(null, errorText(error));
      },
    );
  }, [answer, present, folder]);

  // What lay in another folder cannot be restored from this one.
  const { listing, problem } = answer.folder === folder ? answer : { listing: null, problem: null };
  return { listing, problem, readAgain: () => setActions((count) => count + 1) };
}
