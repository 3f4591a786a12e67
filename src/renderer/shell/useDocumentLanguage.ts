import { useLayoutEffect } from 'react';
import { closeMenu } from '../kit/menus/menu.ts';
import { setError, setNotice } from '../kit/studio.ts';

/** Screen readers speak the page in its language. What was said or opened in the one before goes with that. */
export function useDocumentLanguage(locale: string): void {
  useLayoutEffect(() => {
    document.documentElement.lang = locale;
    return () => {
      // The words of these were chosen when they came up.
      closeMenu(false);
      setNotice(null);
      setError(null);
    };
  }, [locale]);
}
