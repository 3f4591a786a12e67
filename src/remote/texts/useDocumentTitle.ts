import { useLayoutEffect } from 'react';
import { useT } from './remoteT.ts';

/** The page's language and its names in a tab and on a home screen. */
export function useDocumentTitle(): void {
  const t = useT();
  useLayoutEffect(() => {
    document.documentElement.lang = t.locale;
    document.title = t('app.title');
    document.querySelector('meta[name="apple-mobile-web-app-title"]')?.setAttribute('content', t('app.shortTitle'));
  }, [t]);
}
