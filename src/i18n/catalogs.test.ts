/*
 * Checks the Spanish, French and Portuguese texts against the English ones, both for the app and
 * for phones. Each catalog is flattened to one entry per text form; a translated text is then
 * looked up in English by its key and tested for typography, exclamation marks, placeholders,
 * marks and words left in English. Faults come back as lines of text, so a failed run lists them
 * together. The sets of exceptions hold keys in the flattened form, such as
 * `backups.emptyTrashConfirm one`.
 */
import { expect, test } from 'vitest';
import { en as phoneEn } from '../remote/texts/en.ts';
import { es as phoneEs } from '../remote/texts/es.ts';
import { fr as phoneFr } from '../remote/texts/fr.ts';
import { pt as phonePt } from '../remote/texts/pt.ts';
import { en } from './en/catalog.ts';
import { es } from './es/catalog.ts';
import { fr } from './fr/catalog.ts';
import type { Catalog } from './keys.ts';
import { pt } from './pt/catalog.ts';

/** Listed by the translations alone; nothing shows them. */
const WITHOUT_ENGLISH = new Set([
  'automation.noTarget',
  ...['playerOff', 'playerFilesMissing', 'playerNoPreview', 'scriptureNotSaved'].map((name) => `automationMain.${name}`),
  ...['cleanSoundLost', 'cleanStopped', 'cleanDeviceLost', 'cleanCouldNotStartWhy'].map((name) => `broadcastMain.${name}`),
  ...['deviceNoPictures', 'deviceUnavailable', 'videoDeviceColon'].map((name) => `broadcastMain.${name}`),
]);

/** They say "its item" and "the file" where English says "its 1 item" and "the 1 file". */
const WITHOUT_COUNT = new Set(['workspace.deleteSectionAll one', 'backups.emptyTrashConfirm one']);

/** It quotes the label "Bridge:" as people type it in songs. */
const QUOTES_A_LABEL = 'songEditor.pastePlaceholder';

/**
 * In `never`, a key is the fault's name as the failure message prints it, and its pattern matches
 * when a text has that fault.
 */
interface Language {
  catalog: Catalog;
  /** What phones show. */
  phone: Catalog;
  /** What its typography never has. */
  never: Record<string, RegExp>;
  /** The words that it shares with English. */
  shared: string;
}

/**
 * Split at spaces and compared in lower case, so an entry cannot hold a space. `eBible.org` is one
 * entry because `wordsOf` does not break at a full stop.
 */
const SHARED_BY_ALL =
  'Audio Auto Backups CAST CC CCLI Campus EXPERIMENTAL GB HTTPS Intro KB Logo MB MIDI NDI Orvella Outro PIN PowerPoint REC TCP Tag X Y Zoom ' +
  'dB eBible.org fps kbps min s';

/**
 * The patterns have no `g` flag, so `test` keeps no position from one text to the next. The
 * Spanish question pattern matches a text that cannot be read as a run of `¿…?` pairs:
 * `¿Continuar?` passes, `Continuar?` is a fault.
 */
const LANGUAGES: Record<string, Language> = {
  Spanish: {
    catalog: es,
    phone: phoneEs,
    never: {
      'an apostrophe': /['‘’]/,
      'a question without both its marks': /^(?!([^¿?]*¿[^¿?]+\?)*[^¿?]*$)/,
      'a percent sign without a space': /[^ ]%/,
    },
    shared: 'Control Editor No Panel Plan Roles Video Videos Videos\\Orvella',
  },
  French: {
    catalog: fr,
    phone: phoneFr,
    never: {
      'English quotes': /["“”'‘]/,
      'quotes without a space inside': /«(?! )|(?<! )»/,
      // Times, verses and addresses have none.
      'a colon, semicolon or question mark without a space': /(?<! )([;?]|:(?!\d|\/\/))/,
      'a percent sign without a space': /[^ ]%/,
    },
    shared:
      'Action Angle Animation Arrangement Bibles Cloud Date Ellipse H Image Images Long Message Messages Microphone Minutes Mode Note Notes ' +
      'Notifications OK Pause Plan Point Port Position Production Rectangle Section Sections Source Standard Style Suggestions Transition Type ' +
      'Version Volume centre',
  },
  Portuguese: {
    catalog: pt,
    phone: phonePt,
    never: {
      'an apostrophe or French quotes': /['‘’«»]/,
      'a space before a mark': / [:;?%]/,
    },
    shared: 'Editor Item Layout Layouts OK Offline Slide Slides Status Volume',
  },
};

/** Every form of every text, as `common.cancel` or `common.items one`. */
function textsOf(catalog: Catalog): Map<string, string> {
  // A plain string gives one entry and a plural one per form: `backups.songs` becomes
  // `backups.songs one` and `backups.songs other`.
  return new Map(
    Object.entries(catalog).flatMap(([space, messages]) =>
      Object.entries(messages).flatMap(([name, message]): [string, string][] =>
        typeof message === 'string'
          ? [[`${space}.${name}`, message]]
          : Object.entries(message).map(([form, text]) => [`${space}.${name} ${form}`, text]),
      ),
    ),
  );
}

/** What a text has in common with its translations, as one line. */
function marksOf(text: string): string {
  // Repeats are dropped because a translation may name a placeholder more often than English, and
  // sorted because word order differs. Without placeholders `match` gives null, which makes an
  // empty set.
  const placeholders = [...new Set(text.match(/\{\w+\}/g))].sort();
  // Marks keep their repeats, so two questions in English need two in the translation. An ellipsis
  // counts only at the very end, and `¿` not at all, or no Spanish question would equal its
  // English.
  const marks = text.match(/[\n·→×?]|…$/g) ?? [];
  // `Delete {count} file ({size})? It goes…` gives `{count} {size} ?`.
  return [...placeholders, ...marks.sort()].join(' ');
}

/**
 * Placeholders go first, or their names would count as words. A run without a letter is dropped:
 * `{element}, at {x}, {y}, {w} by {h}` leaves `at` and `by`.
 */
const wordsOf = (text: string) => text.replace(/\{\w+\}/g, ' ').match(/[^\s,·:()…/]*\p{L}[^\s,·:()…/]*/gu) ?? [];

test.each(Object.entries(LANGUAGES))('%s says what English says, in its own form', (_name, { catalog, phone, ...language }) => {
  // Order counts too: a namespace that is missing, extra or in another place fails here.
  expect(Object.keys(catalog)).toEqual(Object.keys(en));
  // Phone texts are compared with the phone's English, under the same typography and shared words.
  expect([...faultsOf(catalog, en, language), ...faultsOf(phone, phoneEn, language)]).toEqual([]);
});

/**
 * Walks the translation and uses English only for lookup. Typography faults and exclamations add
 * up, but the checks against English form one chain, so a text gets at most one fault from them.
 */
function faultsOf(catalog: Catalog, source: Catalog, { never, shared }: Pick<Language, 'never' | 'shared'>): string[] {
  const alike = new Set(`${SHARED_BY_ALL} ${shared}`.toLowerCase().split(' '));
  const english = textsOf(source);
  return [...textsOf(catalog)].flatMap(([key, text]) => {
    const original = english.get(key);
    // The exempt key skips only these patterns; the checks below still apply to it.
    const found = Object.keys(never).filter((fault) => key !== QUOTES_A_LABEL && never[fault]?.test(text));
    if (/[!¡]/.test(text)) found.push('an exclamation');
    if (original === undefined) {
      if (!WITHOUT_ENGLISH.has(key)) found.push('no English');
    } else if (marksOf(text) !== marksOf(WITHOUT_COUNT.has(key) ? original.replace('{count}', '') : original)) {
      found.push('other placeholders or marks than in English');
    } else if (text === original && wordsOf(text).some((word) => !alike.has(word.toLowerCase()))) {
      // Being identical is no fault by itself: `({key})` has no words, and `EXPERIMENTAL` is a
      // shared one.
      found.push('English');
    }
    return found.map((fault) => `${key} has ${fault}: ${text}`);
  });
}
