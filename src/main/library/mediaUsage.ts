import type { PresentationsRepo } from './PresentationsRepo.ts';
import type { ServicesRepo } from './ServicesRepo.ts';
import type { ThemesRepo } from './ThemesRepo.ts';

/** What is affected when files are deleted. */
export interface MediaUsage {
  /** Service items that show any of the files. */
  items: number;
  /** The titles of their services. */
  services: string[];
  /** How many of the files themes show, and presentations. */
  themes: number;
  presentations: number;
  /** One of the files is the logo. */
  logo: boolean;
}

export interface MediaUsageNeeds {
  services: ServicesRepo;
  themes: ThemesRepo;
  presentations: PresentationsRepo;
  logoMediaId: string | null;
}

export function mediaUsage(ids: readonly string[], { services, themes, presentations, logoMediaId }: MediaUsageNeeds): MediaUsage {
  const showing = services.usingMedia(ids);
  const within = (used: ReadonlySet<string>) => ids.filter((id) => used.has(id)).length;
  return {
    items: showing.reduce((sum, { items }) => sum + items, 0),
    services: showing.map(({ title }) => title),
    themes: within(themes.mediaIds()),
    presentations: within(presentations.mediaIds()),
    logo: logoMediaId !== null && ids.includes(logoMediaId),
  };
}
