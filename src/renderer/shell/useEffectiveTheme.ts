/*
 * Resolves the preference to a theme and writes it to data-theme on the root element, following
 * the system live while the preference is system.
 */
import { useLayoutEffect, useSyncExternalStore } from 'react';
import type { Settings } from '../../shared/library/settings.ts';

/** Colours the page as the operator wants it, or as his system is. */
export function useEffectiveTheme(preference: Settings['appearance.theme'] = 'system'): void {
  const systemIsDark = useSyncExternalStore(followSystem, () => dark().matches);
  const theme = preference === 'system' ? (systemIsDark ? 'dark' : 'light') : preference;
  // A layout effect runs before the paint, so no frame shows the old theme.
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme;
  }, [theme]);
}

const dark = () => matchMedia('(prefers-color-scheme: dark)');

/**
 * Kept outside the hook: a new function at each render would make React subscribe again each time.
 */
function followSystem(onChange: () => void): () => void {
  const system = dark();
  system.addEventListener('change', onChange);
  return () => system.removeEventListener('change', onChange);
}
