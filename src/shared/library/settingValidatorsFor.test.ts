/*
 * Runs the setting validators against two tables. Rows of written give a value and what is stored
 * for it; rows of refused give a value and the message it must throw. Both tables are partly built
 * from lists of keys that share a rule, so a key added to such a list gets its rows by itself. The
 * last test takes its keys from written and checks that their defaults pass unchanged.
 */
import { isAbsolute } from 'node:path';
import { expect, test } from 'vitest';
import { DEFAULT_SETTINGS, type SettingKey } from './settings.ts';
import { cleanSettingKey, settingValidatorsFor } from './settingValidatorsFor.ts';

/**
 * Each lookup knows a single id, so 'dark' is accepted as a theme while 'gone' is refused, and the
 * campus 'south' fails beside 'north'.
 */
const validators = settingValidatorsFor({
  themeExists: (id) => id === 'dark',
  imageExists: (id) => id === 'logo',
  serviceExists: (id) => id === 'sunday',
  campuses: () => [{ id: 'north' }],
  isAbsolutePath: isAbsolute,
  // The prefix proves that the validator hands back what this callback returns, and null stays
  // null because that is the default the last test sends through.
  backupFolder: (value) => (value === null ? null : `checked ${value}`),
});

/**
 * Three rows each: true is kept, while the string 'true' and undefined both become false.
 */
const SWITCHES = [
  'workspace.monitorVideo',
  'show.pauseVideoWhenMinimized',
  'remote.enabled',
  'ai.listen',
  'ai.cloud',
  'ai.auto',
  'ai.scriptureOnly',
  'ai.keyPoints',
  'ai.captions',
  'ai.follow',
  'broadcast.cleanRecording',
  'backup.daily',
] as const;
/**
 * The reverse rule: false is kept, but 0 becomes true, since nothing except false turns these off.
 */
const ON_UNLESS_OFF = ['ai.previewSuggestions', 'ai.verses', 'ai.quotes'] as const;
/**
 * Used in both tables: 'dark' and null are stored as given, 'gone' is refused.
 */
const THEMES = [
  'templates.scripture',
  'templates.lyrics',
  'templates.quotation',
  'ai.verseThemeId',
  'broadcast.lowerThirdThemeId',
] as const;
/**
 * The long name has 60 × 4 = 240 characters and is cut to 200, which is 50 repeats; its leading
 * space must survive.
 */
const DEVICES = ['ai.micDeviceId', 'ai.followMicDeviceId', 'broadcast.audioDevice'] as const;

/**
 * A row without a third item expects its value back unchanged. Some rows fix an order of steps.
 * The translation ' WEB ' padded to 90 is trimmed to 89 and then cut to 80; cutting first would
 * leave 79. Of 600 collapsed sections the last 500 stay, '100' to '599'. Of two quotes with the id
 * 'a' the first one wins, and the one with blank text is dropped.
 */
const written: [key: SettingKey, given: unknown, stored?: unknown][] = [
  ...SWITCHES.flatMap((key): typeof written => [
    [key, true],
    [key, 'true', false],
    [key, undefined, false],
  ]),
  ...ON_UNLESS_OFF.flatMap((key): typeof written => [
    [key, false],
    [key, 0, true],
  ]),
  ...THEMES.flatMap((key): typeof written => [
    [key, 'dark'],
    [key, null],
  ]),
  ...DEVICES.flatMap((key): typeof written => [
    [key, ' cam'.repeat(60), ' cam'.repeat(50)],
    [key, '', null],
  ]),
  ['appearance.theme', 'system'],
  ['appearance.language', 'pt'],
  ['workspace.layout', 'contiguous'],
  ['workspace.sizes', { classic: [0, 0.4, 'wide', 2], old: 'x' }, { classic: [0.05, 0.4, 0.5, 0.95] }],
  ['workspace.collapsedSections', ['a', 'b', 'a', '', 7, 'x'.repeat(65)], ['a', 'b']],
  ['workspace.collapsedSections', Array.from({ length: 600 }, (_, n) => `${n}`), Array.from({ length: 500 }, (_, n) => `${n + 100}`)],
  ['workspace.scriptures', { open: 1, side: 'left', width: 1000 }, { open: false, side: 'left', width: 720, collapsed: false }],
  ['workspace.scriptures', { open: true, width: 'wide' }, { open: true, side: 'right', width: 380, collapsed: false }],
  ['audio.master', { volume: 2 }, { volume: 1, muted: false }],
  ['audio.program', { muted: true }, { volume: 1, muted: true }],
  ['audio.preview', {}, { volume: 0.8, muted: true }],
  ['audio.sources', { music: {}, noise: {} }, { music: { volume: 1, muted: false } }],
  ['audio.previewDevice', 'x'.repeat(300)],
  ['audio.previewDevice', 'x'.repeat(301), null],
  ['channels.list', [{ id: 'ch-1' }], [{ id: 'ch-1', name: 'ch-1', loop: { items: [], everySec: 10, on: false } }]],
  ['lowerThirds.saved', [{ id: 'a' }, 7], []],
  ['lowerThirds.selectedId', 'a b', null],
  ['production.logoMediaId', 'logo'],
  ['show.serviceId', 'sunday'],
  [
    'quotes.saved',
    [
      { id: 'a', text: ' Be \n still ', heading: ' ' },
      { id: 'a', text: 'Again' },
      { id: 'b', text: ' ' },
    ],
    [{ id: 'a', text: 'Be still', attribution: '', heading: null }],
  ],
  ['clock.format', '24h'],
  ['bible.translation', ' WEB '.padEnd(90, 'x'), 'WEB '.padEnd(80, 'x')],
  ['bible.translation', ' ', 'KJV'],
  ['bible.secondTranslation', 'WEB'],
  ['bible.secondTranslation', ' ', null],
  ['bible.favourites', ['KJV', 'WEB', 'KJV'], ['KJV', 'WEB']],
  ['remote.port', 1024],
  ['remote.port', 65533],
  ['remote.pin', '012345'],
  ['midi.mappings', [{}], []],
  ['ai.model', 'accurate'],
  ['ai.autoThreshold', 0.4, 0.5],
  ['ai.autoThreshold', 0.987, 0.99],
  ['ai.autoThreshold', 'high', 0.95],
  ['ai.songsFrom', 'library'],
  ['ai.songsFrom', 'radio', 'service'],
  ['ai.captionLanguages', ['yo', 'de', 'es', 'yo'], ['yo', 'es']],
  ['broadcast.camera', { source: 'ndi', id: 'cam', name: '', fps: 30 }, { source: 'ndi', id: 'cam', name: '' }],
  ['broadcast.camera', 'cam', null],
  ['broadcast.streamId', 7],
  ['broadcast.streamId', 0, null],
  ['broadcast.recordDir', '/recordings'],
  ['broadcast.recordDir', '', null],
  ['cloud.deviceName', ' Main\r\ndesk ', 'Main desk'],
  ['cloud.campusId', 'north'],
  ['cloud.campusId', '', null],
  ['backup.keepDaily', 365],
  ['backup.keepImports', 1],
  ['backup.keepManual', 200],
  ['backup.folder', '/backups', 'checked /backups'],
  ['automation.schedules', [{}], []],
  ['automation.device', { id: ' laptop-1 ', name: '' }, { id: 'laptop-1', name: 'laptop-1' }],
  ['automation.device', null],
];

const FOLLOW = 'Use Settings → Remote to follow another computer';
/**
 * The key is a plain string here because 'remote.password' is no setting, and 'constructor' and
 * '__proto__' are names that every ordinary object inherits. Numbers are tried just past their
 * limits, such as ports 1023 and 65534 against the accepted 1024 and 65533. The long folder has
 * 501 characters, one more than allowed.
 */
const refused: [key: string, given: unknown, why: string][] = [
  ...['constructor', '__proto__', 'remote.password'].map((key): (typeof refused)[0] => [key, true, 'Unknown setting']),
  ...['appearance.theme', 'appearance.language', 'workspace.layout', 'clock.format', 'ai.model'].map((key): (typeof refused)[0] => [
    key,
    'other',
    'Unknown value',
  ]),
  ...THEMES.map((key): (typeof refused)[0] => [key, 'gone', 'That theme no longer exists']),
  ['workspace.sizes', null, 'Bad layout sizes'],
  ['production.logoMediaId', 'film', 'Choose an image for the logo'],
  ['show.serviceId', null, 'That service no longer exists'],
  ['show.serviceId', 'gone', 'That service no longer exists'],
  ['remote.port', 1023, 'Choose a port from 1024 to 65533'],
  ['remote.port', 65534, 'Choose a port from 1024 to 65533'],
  ['remote.port', '7380', 'Choose a port from 1024 to 65533'],
  ['remote.pin', '12345', 'The PIN is six digits'],
  ['remote.pin', 123456, 'The PIN is six digits'],
  ['midi.mappings', {}, 'MIDI cues must be a list'],
  ['follow.leader', null, FOLLOW],
  ['follow.token', null, FOLLOW],
  ['broadcast.camera', { source: 'cast', id: 'cam', name: '' }, 'That camera is not valid'],
  ['broadcast.recordDir', 'recordings', 'Choose a folder for recordings'],
  ['broadcast.recordDir', `/${'x'.repeat(500)}`, 'Choose a folder for recordings'],
  ['cloud.campusId', 'south', 'That campus is not one of your church’s'],
  ['cloud.useKey', true, 'Use Team & sync to sign in or out'],
  ['store.fetched', {}, 'Fetch from the store to change this'],
  ['backup.keepDaily', 366, 'Keep from 1 to 365'],
  ['backup.keepDaily', 7.5, 'Keep from 1 to 365'],
  ['backup.keepImports', 0, 'Keep from 1 to 100'],
  ['backup.keepManual', '30', 'Keep from 1 to 200'],
  ['automation.device', { id: 'short' }, 'Not an automation device'],
  ['automation.deviceId', '', 'This computer makes its own automation id'],
  ['automation.log', [], 'The automation log is written by the main process'],
  ['automation.checkedAt', null, 'Written by the main process'],
];

// The default for stored applies only to undefined, so a row that expects null has to say so and
// is not mistaken for a row of two items.
test.each(written)('%s set to %j', (key, given, stored = given) => {
  // An extra field that was left in would fail here, which is how the camera row shows that fps is
  // dropped.
  expect(validators[key](given)).toEqual(stored);
});

test.each(refused)('%s is not set to %j', (key, given, why) => {
  // Both calls stay inside the arrow function so that toThrow also catches a refusal by
  // cleanSettingKey.
  expect(() => validators[cleanSettingKey(key)](given)).toThrow(why);
});

test('each can be set back to its default', () => {
  // Settings that refuse every value, such as follow.leader, have no row in written and so never
  // get here.
  const keys = new Set(written.map(([key]) => key));
  // There is always an open service and a PIN.
  keys.delete('show.serviceId');
  // The default PIN is an empty string, which the six-digit rule refuses, just as null is refused
  // for the service.
  keys.delete('remote.pin');
  // The key is compared along with the value so that a failure shows which setting it was.
  for (const key of keys) expect([key, validators[key](DEFAULT_SETTINGS[key])]).toEqual([key, DEFAULT_SETTINGS[key]]);
});
