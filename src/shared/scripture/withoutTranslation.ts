import type { FellBack, Translation } from './bibles.ts';

/** The settings that name translations. */
export interface TranslationSettings {
  'bible.translation': string;
  'bible.secondTranslation': string | null;
  'bible.favourites': string[];
}

/** What the settings become when a translation is removed: those that named it, and what the operator is told of them. */
export function withoutTranslation(
  settings: TranslationSettings,
  removed: string,
  remaining: readonly Pick<Translation, 'id'>[],
): { changes: Partial<TranslationSettings>; fellBack: FellBack[] } {
  const changes: Partial<TranslationSettings> = {};
  const fellBack: FellBack[] = [];
  if (settings['bible.translation'] === removed) {
    changes['bible.translation'] = remaining[0]?.id ?? 'KJV';
    fellBack.push('default');
  }
  if (settings['bible.secondTranslation'] === removed) {
    changes['bible.secondTranslation'] = null;
    fellBack.push('second');
  }
  const favourites = settings['bible.favourites'].filter((id) => id !== removed);
  if (favourites.length < settings['bible.favourites'].length) changes['bible.favourites'] = favourites;
  return { changes, fellBack };
}
