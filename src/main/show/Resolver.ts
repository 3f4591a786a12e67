/*
 * Turns one item of a service into what the show can put on its layers: a title, a subtitle and
 * slides. `resolve` wraps `#shown`, which looks up the record behind the item, picks a look
 * through `themeFor` and hands the rest to the resolver for that type; whatever is thrown on the
 * way becomes a missing item. On a slide's layers, content fills a layer, null clears it and an
 * absent key leaves it alone. `withThemes` makes a second resolver over the same needs, so drafts
 * can be seen without being saved.
 */
import { failure, mainT, sayError } from '../../i18n/said.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { lowerThirdText } from '../../shared/library/lowerThirds.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { quotationContent, type TemplateKind } from '../../shared/library/templates.ts';
import { DEFAULT_THEME_DEF, type Theme } from '../../shared/library/themes.ts';
import { countdownEnd } from '../../shared/show/countdownEnd.ts';
import type { ResolvedItem } from '../../shared/show/showState.ts';
import { splitPages } from '../../shared/show/songPages.ts';
import type { Clock } from '../base/clock.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';
import type { PresentationsRepo } from '../library/records/PresentationsRepo.ts';
import type { SongsRepo } from '../library/records/SongsRepo.ts';
import type { ThemesRepo } from '../library/records/ThemesRepo.ts';
import { lookOf, wordLayers } from './looks.ts';
import { presentFiles } from './mediaContents.ts';
import { resolveCountdown } from './resolveCountdown.ts';
import { resolveMedia } from './resolveMedia.ts';
import { resolvePresentation } from './resolvePresentation.ts';
import { resolveScripture, type ScriptureSource } from './resolveScripture.ts';
import { resolveSong } from './resolveSong.ts';
import { PLAIN_SLIDE, type Shown } from './shown.ts';

export interface ResolverNeeds {
  clock: Clock;
  songs: SongsRepo;
  presentations: PresentationsRepo;
  media: MediaRepo;
  /**
   * Narrowed to these two so that `withThemes` can put a plain object in its place.
   */
  themes: Pick<ThemesRepo, 'get' | 'default'>;
  bibles: ScriptureSource;
  /** The theme that the church chose for such items. Asked at each of them; it may be gone. */
  templateFor(kind: TemplateKind): string | null;
}

/** Keeps a countdown that is resolved again at its times. */
export interface ResolveOptions {
  /**
   * Left out, the end is counted from the clock as it stands now.
   */
  countdownEndsAt?: number;
  countdownPausedLeft?: number | null;
}

/**
 * Types without an entry, such as announcements, skip the church's choice and go on to the default
 * theme.
 */
const TEMPLATE_OF: Partial<Record<ItemDraft['type'], TemplateKind>> = { scripture: 'scripture', song: 'lyrics', quotation: 'quotation' };
/**
 * The last resort, for when the library has no default theme.
 */
const BUILT_IN: Theme = { id: '', name: 'Default', isDefault: true, def: DEFAULT_THEME_DEF };

/** Turns an item into its slides, each with what it puts on the layers. Keeps nothing: a changed item is resolved again. */
export class Resolver {
  readonly #needs: ResolverNeeds;

  constructor(needs: ResolverNeeds) {
    this.#needs = needs;
  }

  /** Here the show reports which passages went live. */
  get scriptureSource(): ScriptureSource {
    return this.#needs.bibles;
  }

  /** Never fails: what cannot be shown is missing, and its title says why. Only a passage takes time. */
  async resolve(item: ItemDraft, options: ResolveOptions = {}): Promise<ResolvedItem> {
    const nothing = { item, missing: false, audio: null, countdownEndsAt: null, countdownPausedLeft: null };
    try {
      // The await has to stay inside the try: `#shown` may throw at once or return a promise that
      // rejects, and both must end in the catch.
      const shown = await this.#shown(item, options);
      // A label replaces the title, but an empty one does not, and a header keeps its own title in
      // any case.
      return { ...nothing, ...shown, title: (item.type !== 'header' && item.label) || shown.title };
    } catch (error) {
      const t = mainT();
      return { ...nothing, missing: true, title: sayError(error, t), subtitle: t('describe.unavailable'), slides: [] };
    }
  }

  /** The first that is still there: the item's own, that of its song or presentation, the church's for such items, the default one. */
  themeFor({ type, themeId }: Pick<ItemDraft, 'type' | 'themeId'>, ownTheme: string | null = null): Theme {
    // `templateFor` is called apart from its object here, so it must not rely on `this`.
    const { themes, templateFor } = this.#needs;
    const kind = TEMPLATE_OF[type];
    // An id that is null or has no theme any more is passed over. For a song with "gone", "band"
    // and "verses" the result is "band".
    for (const id of [themeId, ownTheme, kind ? templateFor(kind) : null]) {
      const theme = id ? themes.get(id) : null;
      if (theme) return theme;
    }
    return themes.default() ?? BUILT_IN;
  }

  themeOf(item: ItemDraft): Theme {
    const { songs, presentations } = this.#needs;
    // A song that is gone gives undefined, which falls back to null, so a theme is found for such
    // an item too.
    if (item.type === 'song') return this.themeFor(item, songs.get(item.refId)?.themeId);
    if (item.type === 'presentation') return this.themeFor(item, presentations.get(item.refId)?.themeId);
    return this.themeFor(item);
  }

  themeExists(id: string): boolean {
    return this.#needs.themes.get(id) !== null;
  }

  /** A resolver that sees some themes otherwise than they are saved: by their ids, as given here. */
  withThemes(overlay: ReadonlyMap<string, Theme>): Resolver {
    // Decided at the time of the call: drafts added to an empty map later are not seen by this
    // resolver.
    if (overlay.size === 0) return this;
    const { themes } = this.#needs;
    // The default theme may be one of the drafts, and it is reached without its id being asked
    // for, so it is swapped here.
    const seen = (theme: Theme | null) => (theme && overlay.get(theme.id)) ?? theme;
    // The spread copies own properties only, so the needs must hold their members directly and not
    // inherit them. The map itself is not copied: later changes to it show through.
    return new Resolver({
      ...this.#needs,
      themes: { get: (id) => overlay.get(id) ?? themes.get(id), default: () => seen(themes.default()) },
    });
  }

  /**
   * Without a default case, the type checker can point out an item type that has no branch here.
   */
  #shown(item: ItemDraft, options: ResolveOptions): Shown | Promise<Shown> {
    const { songs, presentations, media, bibles, clock } = this.#needs;
    const files = presentFiles(media);
    // A function, because songs and presentations bring a theme of their own, and because some
    // types need no look at all.
    const look = (ownTheme?: string | null) => lookOf(this.themeFor(item, ownTheme), files);
    const t = mainT();

    switch (item.type) {
      case 'song': {
        const song = songs.get(item.refId);
        if (!song) throw failure('describe.thisSongGone');
        return resolveSong(song, look(song.themeId));
      }
      case 'presentation': {
        const presentation = presentations.get(item.refId);
        if (!presentation) throw failure('describe.thisPresentationGone');
        return resolvePresentation(presentation, look(presentation.themeId), files);
      }
      case 'media': {
        const file = media.get(item.refId);
        if (!file) throw failure('describe.thisFileGone');
        return resolveMedia(file, item.overrides);
      }
      case 'scripture':
        return resolveScripture(item, look(), bibles);
      case 'countdown': {
        const { mode, time, seconds } = item.countdown;
        // These defaults apply only when the option is undefined. At a clock of 0, a new countdown
        // of 90 seconds ends at 90,000; one resolved again with 5000 keeps 5000 and does not start
        // over.
        const { countdownEndsAt = countdownEnd(mode, time, seconds, clock.now()), countdownPausedLeft = null } = options;
        return resolveCountdown(item.countdown, { endsAt: countdownEndsAt, pausedLeft: countdownPausedLeft }, look(), files);
      }
      case 'quotation': {
        const { text, attribution } = item.quotation;
        const layers = wordLayers(look(), { text }, attribution || null, quotationContent(item.quotation));
        const slide = { ...PLAIN_SLIDE, key: 'quotation', label: attribution || cleanText(text, 40), text, layers };
        return { title: attribution || t('describe.quotation'), subtitle: t('describe.quotation'), slides: [slide] };
      }
      case 'announcement': {
        // Looked up once, so the pages share one look.
        const plain = look();
        const slides = splitPages(item.text).map((text, page) => {
          // Keys count from 0 and labels from 1: the first page has key "0" and label "1".
          return { ...PLAIN_SLIDE, key: `${page}`, label: `${page + 1}`, text, layers: wordLayers(plain, { text }, null, { body: text }) };
        });
        return { title: item.title || t('describe.announcement'), subtitle: t('describe.announcement'), slides };
      }
      case 'web': {
        const { url } = item;
        // `new URL` throws on text that is no address, so such text is shown as it stands.
        const host = URL.canParse(url) ? new URL(url).hostname.replace(/^www\./, '') : url;
        // The page fills the media layer, and the null takes away words that would stand over it.
        const slide = { ...PLAIN_SLIDE, key: 'web', label: host, text: url, layers: { media: { kind: 'web', url }, slide: null } } as const;
        return { title: item.title || host, subtitle: t('describe.webPage'), slides: [slide] };
      }
      case 'lowerThird': {
        const { line1, line2, style } = item.lowerThird;
        const text = lowerThirdText(item.lowerThird);
        // Only its own layer is named, so the words and the background that are live stay under
        // it.
        const slide = {
          ...PLAIN_SLIDE,
          key: 'lower-third',
          label: line1,
          text,
          layers: { lowerThird: { kind: 'text', text, style } },
        } as const;
        // An empty second line is filtered out, so that no separator is left at the end.
        return { title: line1, subtitle: [t('describe.lowerThird'), line2].filter(Boolean).join(' · '), slides: [slide] };
      }
      case 'header':
        return { title: item.title, subtitle: t('describe.section'), slides: [] };
    }
  }
}
