/*
 * Tells where a set of media files is shown, by asking each repository for what it uses and
 * comparing that with the given ids.
 */
import type { MediaUsage } from '../../../shared/library/media.ts';
import type { PresentationsRepo } from '../records/PresentationsRepo.ts';
import type { ServicesRepo } from '../records/ServicesRepo.ts';
import type { ThemesRepo } from '../records/ThemesRepo.ts';

export interface MediaUsageNeeds {
  services: ServicesRepo;
  themes: ThemesRepo;
  presentations: PresentationsRepo;
  logoMediaId: string | null;
}

export function mediaUsage(ids: readonly string[], { services, themes, presentations, logoMediaId }: MediaUsageNeeds): MediaUsage {
  const showing = services.usingMedia(ids);
  // Counts files, not the places that show them: a file used by three themes adds 1, but an id
  // given twice adds 2.
  const within = (used: ReadonlySet<string>) => ids.filter((id) => used.has(id)).length;
  return {
    items: showing.reduce((sum, { items }) => sum + items, 0),
    services: showing.map(({ title }) => title),
    themes: within(themes.mediaIds()),
    presentations: within(presentations.mediaIds()),
    logo: logoMediaId !== null && ids.includes(logoMediaId),
  };
}
