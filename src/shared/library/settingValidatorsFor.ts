/*
 * Turns an unknown value into a clean one for each setting, or throws. A caller first passes the
 * name through cleanSettingKey, then looks up the validator in the object that
 * settingValidatorsFor builds. Some validators repair what they get by clamping, cutting or
 * falling back to a default; others refuse, where a changed value would mean something else. What
 * depends on the library, the church or the computer is asked through the needs. The small helpers
 * at the end are constants, so settingValidatorsFor can run only once this module has loaded.
 */
import { LOCALES } from '../../i18n/locales.ts';
import { failure } from '../../i18n/said.ts';
import { BACKUP_KEEP_LIMITS } from '../backup/keepLimits.ts';
import { CAPTION_LANGUAGES } from '../listening/captions.ts';
import { SPEECH_MODEL_KINDS } from '../listening/speechModels.ts';
import { cleanBus, cleanSources, DEFAULT_PREVIEW_BUS } from '../outputs/soundMix.ts';
import { cleanChannels } from '../show/channels.ts';
import { cleanSchedules } from '../show/schedules.ts';
import {
  cleanChoice,
  cleanLine,
  cleanList,
  cleanNumber,
  cleanOptionalText,
  cleanText,
  cleanWhole,
  isRecord,
  partOf,
  roundTo,
} from './cleaning.ts';
import { cleanReference } from './cleanReference.ts';
import { isId } from './isId.ts';
import { isWhole } from './isWhole.ts';
import { cleanLowerThird, MAX_LOWER_THIRDS } from './lowerThirds.ts';
import { cleanMidiMappings } from './midiMappings.ts';
import { cleanSavedQuotes } from './savedQuotes.ts';
import { DEFAULT_SCRIPTURE_PANEL, isSettingKey, SCRIPTURE_PANEL_WIDTH, type SettingKey, type Settings } from './settings.ts';
import { withoutRepeats } from './withoutRepeats.ts';

/**
 * These are asked each time a value is validated, not when the validators are made, so the answers
 * may change in between.
 */
export interface SettingValidatorsNeeds {
  /**
   * This one and imageExists are handed on as bare functions, so an implementation must not rely
   * on this.
   */
  themeExists(id: string): boolean;
  /** A file of the library that is a picture. */
  imageExists(id: string): boolean;
  /**
   * Called only with a string; any other value has been refused before.
   */
  serviceExists(id: string): boolean;
  /** Of the church that is signed in. */
  campuses(): readonly { id: string }[];
  /** By the rules of this computer. */
  isAbsolutePath(path: string): boolean;
  /** What `backup.folder` becomes; fails for a folder that cannot keep backups. */
  backupFolder(value: unknown): string | null;
}

/** Each makes a clean value of what it is given, or refuses it. */
export type SettingValidators = { readonly [K in SettingKey]: (value: unknown) => Settings[K] };

/**
 * A path of exactly 500 characters still passes.
 */
const MAX_PATH = 500;

/** Before a validator is looked up by a name from outside. */
export function cleanSettingKey(value: unknown): SettingKey {
  // The validators are a plain object, so without this check 'constructor' would find an inherited
  // function instead of a validator.
  if (!isSettingKey(value)) throw new Error('Unknown setting');
  return value;
}

export function settingValidatorsFor(needs: SettingValidatorsNeeds): SettingValidators {
  // Shared by the five theme settings: null passes and stands for no choice, an id that
  // themeExists denies throws.
  const theme = (value: unknown) => cleanReference(value, needs.themeExists, 'errors.themeGone');

  // The return type demands an entry for each key of Settings, so a new setting does not compile
  // until it has a validator here.
  return {
    'appearance.theme': oneOf(['dark', 'light', 'system']),
    'appearance.language': oneOf(['system', ...LOCALES]),
    'workspace.layout': oneOf(['classic', 'focus', 'contiguous']),
    'workspace.sizes': cleanSizes,
    'workspace.monitorVideo': isOn,
    'workspace.collapsedSections': (value) => uniqueTexts(value, 64).slice(-500),
    'workspace.scriptures': (value) => {
      const { open, side, width, collapsed } = partOf(value);
      // A width of 1000 is brought down to 720, while 'wide' is no number and gives the default of
      // 380.
      const { min, max } = SCRIPTURE_PANEL_WIDTH;
      return {
        open: isOn(open),
        side: cleanChoice(side, ['left'], 'right'),
        width: cleanWhole(width, min, max, DEFAULT_SCRIPTURE_PANEL.width),
        collapsed: isOn(collapsed),
      };
    },

    'audio.master': (value) => cleanBus(value),
    'audio.program': (value) => cleanBus(value),
    'audio.preview': (value) => cleanBus(value, DEFAULT_PREVIEW_BUS),
    'audio.sources': cleanSources,
    'audio.previewDevice': (value) => (typeof value === 'string' && value && value.length <= 300 ? value : null),
    'audio.previewDeviceName': (value) => cleanText(value, 300),

    'channels.list': cleanChannels,
    'lowerThirds.saved': (value) => withoutRepeats(cleanList(value, Infinity, cleanLowerThird)).slice(0, MAX_LOWER_THIRDS),
    'lowerThirds.selectedId': (value) => (isId(value) ? value : null),
    'production.logoMediaId': (value) => cleanReference(value, needs.imageExists, 'errors.logoImage'),
    'show.serviceId': (value) => {
      // Null is refused too, unlike for themes, so an open service can be replaced but not cleared
      // through here, although the default is null.
      if (typeof value !== 'string' || !needs.serviceExists(value)) throw failure('errors.serviceGone');
      return value;
    },
    'show.pauseVideoWhenMinimized': isOn,
    'templates.scripture': theme,
    'templates.lyrics': theme,
    'templates.quotation': theme,
    'quotes.saved': cleanSavedQuotes,
    'clock.format': oneOf(['12h', '24h']),

    'bible.translation': (value) => cleanText(value, 80) || 'KJV',
    'bible.secondTranslation': (value) => cleanOptionalText(value, 80),
    'bible.favourites': (value) => uniqueTexts(value, 80).slice(0, 100),

    'remote.enabled': isOn,
    'remote.port': (value) => {
      // Refused rather than clamped, and the string '7380' is refused as well.
      if (!isWhole(value, 1024, 65533)) throw failure('errors.portRange', { min: '1024', max: '65533' });
      return value;
    },
    'remote.pin': (value) => {
      // The PIN stays a string so that '012345' keeps its leading zero; the number 123456 is
      // refused.
      if (typeof value !== 'string' || !/^\d{6}$/.test(value)) throw failure('errors.pinDigits');
      return value;
    },
    'midi.mappings': cleanMidiMappings,
    'follow.leader': refuse('Use Settings → Remote to follow another computer'),
    'follow.token': refuse('Use Settings → Remote to follow another computer'),

    'ai.listen': isOn,
    'ai.micDeviceId': deviceId,
    'ai.cloud': isOn,
    'ai.model': oneOf(['auto', ...SPEECH_MODEL_KINDS]),
    'ai.auto': isOn,
    'ai.autoThreshold': (value) => roundTo(cleanNumber(value, 0.5, 1, 0.95), 2),
    'ai.verseThemeId': theme,
    'ai.previewSuggestions': isNotOff,
    'ai.songsFrom': (value) => cleanChoice(value, ['off', 'library'], 'service'),
    'ai.verses': isNotOff,
    'ai.scriptureOnly': isOn,
    'ai.quotes': isNotOff,
    'ai.keyPoints': isOn,
    'ai.captions': isOn,
    'ai.captionLanguages': (value) => [
      ...new Set(cleanList(value, Infinity, (language) => cleanChoice(language, CAPTION_LANGUAGES, null))),
    ],
    'ai.follow': isOn,
    'ai.followMicDeviceId': deviceId,

    'broadcast.camera': cleanCamera,
    'broadcast.audioDevice': deviceId,
    'broadcast.streamId': (value) => (isWhole(value, 1) ? value : null),
    'broadcast.lowerThirdThemeId': theme,
    'broadcast.recordDir': (value) => {
      // Must come before the check below, which would throw for both of these.
      if (value === null || value === '') return null;
      // Cut short it would be another folder.
      if (typeof value !== 'string' || value.length > MAX_PATH || !needs.isAbsolutePath(value)) throw failure('errors.recordFolder');
      return value;
    },
    'broadcast.cleanRecording': isOn,

    'cloud.deviceName': (value) => cleanLine(value, 60),
    'cloud.campusId': (value) => {
      if (value === null || value === '') return null;
      // The list is fetched on every call, so a campus counts only while it is in the current
      // list.
      const campus = needs.campuses().find(({ id }) => id === value);
      if (!campus) throw failure('errors.campusNotYours');
      // Equal to the value, but typed as a string, which the unknown value is not.
      return campus.id;
    },
    'cloud.useKey': refuse('Use Team & sync to sign in or out'),
    'store.fetched': refuse('Fetch from the store to change this'),

    'backup.daily': isOn,
    'backup.keepDaily': keepCount('backup.keepDaily'),
    'backup.keepImports': keepCount('backup.keepImports'),
    'backup.keepManual': keepCount('backup.keepManual'),
    'backup.folder': (value) => needs.backupFolder(value),

    'automation.schedules': cleanSchedules,
    'automation.device': (value) => {
      if (value === null) return null;
      const device = partOf(value);
      // Trimmed before the pattern is tested, so ' laptop-1 ' passes as 'laptop-1' with exactly
      // eight characters, while 'short' fails with five.
      const id = cleanText(device.id, 64);
      if (!/^[a-z\d-]{8,64}$/i.test(id)) throw new Error('Not an automation device');
      // A blank name falls back to the id, so a stored device always has something to show.
      return { id, name: cleanText(device.name, 120) || id };
    },
    'automation.deviceId': refuse('This computer makes its own automation id'),
    'automation.log': refuse('The automation log is written by the main process'),
    'automation.checkedAt': refuse('Written by the main process'),
  };
}

/**
 * A malformed value can only switch off: 'true', 1 and undefined all give false.
 */
const isOn = (value: unknown): boolean => value === true;
/**
 * For settings whose default is true: a missing or malformed value leaves them on.
 */
const isNotOff = (value: unknown): boolean => value !== false;

/** As the system names the device: nothing is trimmed. */
const deviceId = (value: unknown): string | null => (typeof value === 'string' && value ? value.slice(0, 200) : null);

/** Of the studio's own choices another one is a mistake of the program. */
const oneOf =
  <Choice extends string>(choices: readonly Choice[]) =>
  (value: unknown): Choice => {
    // Null serves as the fallback because it can never be one of the choices, so it surely means
    // that nothing matched.
    const choice = cleanChoice(value, choices, null);
    if (choice === null) throw new Error('Unknown value');
    return choice;
  };

/**
 * Throws whatever the value is, even null or the default. The never return type lets it stand in
 * for a validator of any setting.
 */
const refuse = (why: string) => (): never => {
  throw new Error(why);
};

const keepCount = (key: keyof typeof BACKUP_KEEP_LIMITS) => (value: unknown) => {
  const { min, max } = BACKUP_KEEP_LIMITS[key];
  // No rounding and no clamping: 7.5, '30' and 366 days are all refused, and the message names the
  // limits of that key.
  if (!isWhole(value, min, max)) throw failure('errors.keepRange', { min, max });
  return value;
};

/**
 * Reads the whole list, so repeats and bad entries do not use up the caller's limit, which is
 * applied afterwards. A text that is too long is dropped, not cut, since a shortened id would be a
 * different one. A repeat keeps its first place: a, b, a becomes a, b.
 */
const uniqueTexts = (value: unknown, longest: number): string[] => [
  ...new Set(cleanList(value, Infinity, (text) => (typeof text === 'string' && text && text.length <= longest ? text : null))),
];

function cleanSizes(value: unknown): Settings['workspace.sizes'] {
  if (!isRecord(value)) throw new Error('Bad layout sizes');
  // Filtered before the cut to 20, so entries that are not lists take no room.
  const sizes = Object.entries(value).filter(([, list]) => Array.isArray(list));
  // At most eight sizes for each layout, held between 0.05 and 0.95: [0, 0.4, 'wide', 2] becomes
  // [0.05, 0.4, 0.5, 0.95]. Keys that agree in their first 40 characters fall together, and the
  // later one wins.
  return Object.fromEntries(
    sizes.slice(0, 20).map(([key, list]) => [key.slice(0, 40), cleanList(list, 8, (size) => cleanNumber(size, 0.05, 0.95, 0.5))]),
  );
}

/**
 * Anything that is not a record, null included, means no camera; a record with wrong fields throws
 * instead.
 */
function cleanCamera(value: unknown): Settings['broadcast.camera'] {
  if (!isRecord(value)) return null;
  const { source, id, name } = value;
  // TypeScript narrows source through this constant, which is why the object returned below needs
  // no cast.
  const known = source === 'device' || source === 'ndi';
  // The name may be empty but must be a string; the id may not be empty.
  if (!known || typeof id !== 'string' || !id || typeof name !== 'string') throw new Error('That camera is not valid');
  // Built field by field so that anything else in the record, such as fps, is left behind.
  return { source, id: id.slice(0, 200), name: name.slice(0, 200) };
}
