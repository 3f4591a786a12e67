import { useEffect, useState } from 'react';
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import { act, useStudio } from '../../kit/studio.ts';

interface Catalogue {
  entries: readonly CatalogueEntry[];
  offline: boolean;
}

/** Every translation that the program knows of. It is asked for again when there are others to read; until then what was there stays. */
export function useCatalogue() {
  const here = useStudio(({ state }) => state?.bibles.map(({ id }) => id).join());
  const [refreshes, setRefreshes] = useState(0);
  const [catalogue, setCatalogue] = useState<Catalogue | null>(null);
  const [loading, setLoading] = useState(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever one of these changes
  useEffect(() => {
    let newest = true;
    setLoading(true);
    void act(() => orv.bible.catalogue()).then((answer) => {
      if (!newest) return;
      if (answer) setCatalogue(answer);
      setLoading(false);
    });
    return () => {
      newest = false;
    };
  }, [here, refreshes]);

  return { catalogue, loading, refresh: () => setRefreshes((count) => count + 1) };
}
