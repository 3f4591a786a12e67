import type { Locale } from '../../i18n/locales.ts';
import type { CaptionLanguage } from '../listening/captions.ts';
import type { SpeechModelKind } from '../listening/speechModels.ts';
import { DEFAULT_BUS, DEFAULT_PREVIEW_BUS, type SoundBus, type SoundMix } from '../outputs/soundMix.ts';
import type { AutomationDevice, AutomationLogEntry } from '../show/automation.ts';
import type { ChannelConfig } from '../show/channels.ts';
import type { Schedule } from '../show/schedules.ts';
import type { LowerThird } from './lowerThirds.ts';
import type { MidiMapping } from './midiMappings.ts';
import type { SavedQuote } from './savedQuotes.ts';

/** Every preference of the program. */
export interface Settings {
  'appearance.theme': 'dark' | 'light' | 'system';
  'appearance.language': Locale | 'system';
  'workspace.layout': 'classic' | 'focus' | 'contiguous';
  /** Where the panes of each layout meet, as fractions. */
  'workspace.sizes': Record<string, number[]>;
  'workspace.monitorVideo': boolean;
  /** Ids of headers in services. */
  'workspace.collapsedSections': string[];
  'workspace.scriptures': ScripturePanel;

  'audio.master': SoundBus;
  'audio.program': SoundBus;
  'audio.preview': SoundBus;
  'audio.sources': SoundMix['sources'];
  /** Where the operator listens to Preview; null is the system's own. */
  'audio.previewDevice': string | null;
  /** What that device was called, for the time when it is not connected. */
  'audio.previewDeviceName': string;

  'channels.list': ChannelConfig[];
  'lowerThirds.saved': LowerThird[];
  'lowerThirds.selectedId': string | null;
  /** Null is the mark of the program. */
  'production.logoMediaId': string | null;
  /** The open service. */
  'show.serviceId': string | null;
  'show.pauseVideoWhenMinimized': boolean;
  /** The themes for each kind of content; null is the default theme. */
  'templates.scripture': string | null;
  'templates.lyrics': string | null;
  'templates.quotation': string | null;
  'quotes.saved': SavedQuote[];
  'clock.format': '12h' | '24h';

  'bible.translation': string;
  'bible.secondTranslation': string | null;
  'bible.favourites': string[];

  'remote.enabled': boolean;
  'remote.port': number;
  /** Six digits; empty until the first start has made one. */
  'remote.pin': string;
  'midi.mappings': MidiMapping[];
  /** The host and port of the computer that this one follows. */
  'follow.leader': string | null;
  /** What opens that computer's door. Kept as a secret, and null for the studio. */
  'follow.token': string | null;

  'ai.listen': boolean;
  'ai.micDeviceId': string | null;
  'ai.cloud': boolean;
  'ai.model': 'auto' | SpeechModelKind;
  'ai.auto': boolean;
  /** How sure a suggestion is that goes live by itself, 0.5 to 1. */
  'ai.autoThreshold': number;
  'ai.verseThemeId': string | null;
  'ai.previewSuggestions': boolean;
  'ai.songsFrom': 'service' | 'library' | 'off';
  'ai.verses': boolean;
  'ai.scriptureOnly': boolean;
  'ai.quotes': boolean;
  'ai.keyPoints': boolean;
  'ai.captions': boolean;
  'ai.captionLanguages': CaptionLanguage[];
  'ai.follow': boolean;
  'ai.followMicDeviceId': string | null;

  'broadcast.camera': { source: 'device' | 'ndi'; id: string; name: string } | null;
  'broadcast.audioDevice': string | null;
  'broadcast.streamId': number | null;
  'broadcast.lowerThirdThemeId': string | null;
  /** Null is the program's own folder for recordings. */
  'broadcast.recordDir': string | null;
  'broadcast.cleanRecording': boolean;

  /** Empty is the computer's own name. */
  'cloud.deviceName': string;
  'cloud.campusId': string | null;
  /** Signs in with the key of the broadcast account. */
  'cloud.useKey': boolean;
  /** What became of each item of the store that was fetched, by the item's id. */
  'store.fetched': Record<string, { kind: 'media' | 'theme'; id: string }>;

  'backup.daily': boolean;
  'backup.keepDaily': number;
  'backup.keepImports': number;
  'backup.keepManual': number;
  /** Null is the program's own folder. */
  'backup.folder': string | null;

  'automation.schedules': Schedule[];
  /** The one computer that plays the schedules. */
  'automation.device': AutomationDevice | null;
  /** Of this computer; empty until the first start has made one. */
  'automation.deviceId': string;
  'automation.log': AutomationLogEntry[];
  /** When the schedules were last looked at. */
  'automation.checkedAt': number | null;
}
export type SettingKey = keyof Settings;

/** The panel beside the service; its width is in pixels. */
export interface ScripturePanel {
  open: boolean;
  side: 'left' | 'right';
  width: number;
  collapsed: boolean;
}

export const SCRIPTURE_PANEL_WIDTH = { min: 300, max: 720 } as const;
export const DEFAULT_SCRIPTURE_PANEL: ScripturePanel = { open: false, side: 'right', width: 380, collapsed: false };

/** To be copied: whoever reads a setting may change what he got. */
export const DEFAULT_SETTINGS: Readonly<Settings> = {
  'appearance.theme': 'dark',
  'appearance.language': 'system',
  'workspace.layout': 'classic',
  'workspace.sizes': {},
  'workspace.monitorVideo': true,
  // The slides of Live have the room until somebody asks for the sound mixer.
  'workspace.collapsedSections': ['live-sound'],
  'workspace.scriptures': DEFAULT_SCRIPTURE_PANEL,

  'audio.master': DEFAULT_BUS,
  'audio.program': DEFAULT_BUS,
  'audio.preview': DEFAULT_PREVIEW_BUS,
  'audio.sources': {},
  'audio.previewDevice': null,
  'audio.previewDeviceName': '',

  'channels.list': [],
  'lowerThirds.saved': [],
  'lowerThirds.selectedId': null,
  'production.logoMediaId': null,
  'show.serviceId': null,
  'show.pauseVideoWhenMinimized': false,
  'templates.scripture': null,
  'templates.lyrics': null,
  'templates.quotation': null,
  'quotes.saved': [],
  'clock.format': '12h',

  'bible.translation': 'KJV',
  'bible.secondTranslation': null,
  'bible.favourites': [],

  'remote.enabled': false,
  'remote.port': 7380,
  'remote.pin': '',
  'midi.mappings': [],
  'follow.leader': null,
  'follow.token': null,

  'ai.listen': false,
  'ai.micDeviceId': null,
  'ai.cloud': false,
  'ai.model': 'auto',
  'ai.auto': false,
  'ai.autoThreshold': 0.95,
  'ai.verseThemeId': null,
  'ai.previewSuggestions': true,
  'ai.songsFrom': 'service',
  'ai.verses': true,
  'ai.scriptureOnly': false,
  'ai.quotes': true,
  'ai.keyPoints': true,
  'ai.captions': false,
  'ai.captionLanguages': [],
  'ai.follow': false,
  'ai.followMicDeviceId': null,

  'broadcast.camera': null,
  'broadcast.audioDevice': null,
  'broadcast.streamId': null,
  'broadcast.lowerThirdThemeId': null,
  'broadcast.recordDir': null,
  'broadcast.cleanRecording': false,

  'cloud.deviceName': '',
  'cloud.campusId': null,
  'cloud.useKey': true,
  'store.fetched': {},

  'backup.daily': true,
  'backup.keepDaily': 14,
  'backup.keepImports': 10,
  'backup.keepManual': 30,
  'backup.folder': null,

  'automation.schedules': [],
  'automation.device': null,
  'automation.deviceId': '',
  'automation.log': [],
  'automation.checkedAt': null,
};

export const isSettingKey = (key: unknown): key is SettingKey => typeof key === 'string' && Object.hasOwn(DEFAULT_SETTINGS, key);

/** Settings that are written at once; a change of any other is a step that can be undone. */
export const QUIET_SETTINGS: ReadonlySet<string> = new Set<SettingKey>([
  'appearance.language',
  'workspace.layout',
  'workspace.sizes',
  'workspace.monitorVideo',
  'audio.master',
  'audio.program',
  'audio.preview',
  'audio.sources',
  'audio.previewDevice',
  'audio.previewDeviceName',
  'workspace.collapsedSections',
  'workspace.scriptures',
  'lowerThirds.selectedId',
  'channels.list',
  'show.serviceId',
  'bible.translation',
  'bible.secondTranslation',
  'bible.favourites',
  'remote.pin',
  'midi.mappings',
  'follow.leader',
  'follow.token',
  'ai.listen',
  'ai.micDeviceId',
  'ai.followMicDeviceId',
  'store.fetched',
  'broadcast.camera',
  'broadcast.audioDevice',
  'broadcast.streamId',
  'broadcast.recordDir',
  'cloud.deviceName',
  'cloud.campusId',
  'cloud.useKey',
  'backup.daily',
  'backup.keepDaily',
  'backup.keepImports',
  'backup.keepManual',
  'backup.folder',
  'automation.device',
  'automation.deviceId',
  'automation.log',
  'automation.checkedAt',
]);
