import { useEffect } from 'react';
import { announce } from '../kit/speech/announce.ts';
import { useStudio } from '../kit/studio.ts';
import { getT } from '../kit/useT.ts';
import { liveNews, logoNews } from './spokenStatus.ts';

/** Tells who works with a screen reader what people see, whoever changed it. What was live at the start is no news. */
export function useStatusAnnouncements(): void {
  useEffect(
    () =>
      useStudio.subscribe((now, before) => {
        const live = before.show && now.show && liveNews(before.show.live, now.show.live, getT());
        const logo = before.state && now.state && logoNews(before.state.layers.logo, now.state.layers.logo, getT());
        for (const text of [live, logo]) if (text) announce(text);
      }),
    [],
  );
}
