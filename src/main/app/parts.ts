import type { Database } from 'better-sqlite3';
import type { AppState } from '../../bridge/state/app.ts';
import type { LibraryState } from '../../bridge/state/library.ts';
import type { Desktop, StudioWindow } from '../../desktop/desktop.ts';
import type { SpeechModelKind } from '../../shared/listening/speechModels.ts';
import type { AiStatus } from '../../shared/listening/status.ts';
import type { WhisperModels } from '../../shared/listening/whisperModels.ts';
import type { BackupJobs } from '../backup/BackupJobs.ts';
import type { BackupManager } from '../backup/BackupManager.ts';
import type { MediaTrash } from '../backup/MediaTrash.ts';
import type { Clock } from '../base/clock.ts';
import type { Ending } from '../base/Ending.ts';
import type { Keys } from '../base/Keys.ts';
import type { Language } from '../base/Language.ts';
import type { Log } from '../base/log.ts';
import type { OncePerTurn } from '../base/oncePerTurn.ts';
import type { Secrets } from '../base/Secrets.ts';
import type { Asked, WorkerThread } from '../base/WorkerThread.ts';
import type { Broadcaster } from '../broadcast/Broadcaster.ts';
import type { Waveforms } from '../broadcast/Waveforms.ts';
import type { CallGate } from '../cloud/CallGate.ts';
import type { VerseFinder } from '../detection/VerseFinder.ts';
import type { History } from '../library/edits/History.ts';
import type { LibraryEdits } from '../library/edits/libraryEdits.ts';
import type { MediaRegistry } from '../library/media/MediaRegistry.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';
import type { MessageTemplatesRepo } from '../library/records/MessageTemplatesRepo.ts';
import type { OutputsRepo } from '../library/records/OutputsRepo.ts';
import type { PresentationsRepo } from '../library/records/PresentationsRepo.ts';
import type { ServicesRepo } from '../library/records/ServicesRepo.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import type { SongsRepo } from '../library/records/SongsRepo.ts';
import type { StageLayoutsRepo } from '../library/records/StageLayoutsRepo.ts';
import type { ThemesRepo } from '../library/records/ThemesRepo.ts';
import type { AiEngine } from '../listening/AiEngine.ts';
import type { CaptionTranslator } from '../listening/claude/CaptionTranslator.ts';
import type { ClaudeClient } from '../listening/claude/ClaudeClient.ts';
import type { HostedAi } from '../listening/HostedAi.ts';
import type { Recogniser } from '../listening/Recogniser.ts';
import type { KeyPointDetector } from '../listening/sermon/KeyPointDetector.ts';
import type { ModelDownloader } from '../listening/speech/ModelDownloader.ts';
import type { WhisperEngine } from '../listening/speech/WhisperEngine.ts';
import type { Displays } from '../outputs/Displays.ts';
import type { OutputWindows } from '../outputs/OutputWindows.ts';
import type { StudioGuard } from '../outputs/StudioGuard.ts';
import type { ThemedSlides } from '../outputs/ThemedSlides.ts';
import type { ApiServer } from '../remote/ApiServer.ts';
import type { ClientsRepo } from '../remote/ClientsRepo.ts';
import type { Follower } from '../remote/Follower.ts';
import type { ActionRunner } from '../remote/makeActions.ts';
import type { ShowFeed } from '../remote/ShowFeed.ts';
import type { BibleInstaller } from '../scripture/BibleInstaller.ts';
import type { BibleSearcher } from '../scripture/BibleSearcher.ts';
import type { BibleService } from '../scripture/BibleService.ts';
import type { EbibleCatalogue } from '../scripture/EbibleCatalogue.ts';
import type { InstalledBibles } from '../scripture/InstalledBibles.ts';
import type { Automation } from '../show/Automation.ts';
import type { ChannelHub } from '../show/ChannelHub.ts';
import type { Layers } from '../show/Layers.ts';
import type { MinimizePause } from '../show/MinimizePause.ts';
import type { Resolver } from '../show/Resolver.ts';
import type { ShowEngine } from '../show/ShowEngine.ts';
import type { Casts } from '../video/Casts.ts';
import type { LiveInputs } from '../video/LiveInputs.ts';
import type { NdiLibrary } from '../video/ndi/NdiLibrary.ts';
import type { WebPages } from '../video/WebPages.ts';
import type { AudioLevels } from './AudioLevels.ts';
import type { Change } from './changes.ts';

/** All parts of the running program, in the order in which `start` makes them. */
export interface Parts {
  desktop: Desktop;
  clock: Clock;
  log: Log;
  /** The data folder. */
  folder: string;
  /** The program's own folder: `resources` came with it, `dist` was built from it. */
  application: string;
  /** Where the addresses of outside services may stand, and other settings. */
  environment: NodeJS.ProcessEnv;
  /** In ms since 1970. */
  startedAt: number;
  /** Those that listening can use. */
  speechModels: WhisperModels;
  /** What the studio says of the program itself. */
  app: Omit<AppState['app'], 'studioRecovered'>;
  /** What must finish before the program ends joins it when it begins. */
  ending: Ending;
  language: Language;
  studioGuard: StudioGuard;
  /** Null before it is opened and after it is closed. */
  studio: StudioWindow | null;
  /** Each grows when its list has changed: the studio then asks for it again. */
  revisions: LibraryState['revisions'];
  /** After every change that the studio shows, with its name. Records of the library name themselves when they are written. */
  publish: OncePerTurn<Change>;
  /** The same for Preview and Live. */
  publishShow: OncePerTurn;
  showFeed: ShowFeed;
  db: Database;
  mediaTrash: MediaTrash;
  settings: SettingsRepo;
  backupJobs: BackupJobs;
  backups: BackupManager;
  /** When nothing is left to do of the restore before this start. */
  restoreFinished: Promise<void>;
  outputs: OutputsRepo;
  songs: SongsRepo;
  themes: ThemesRepo;
  media: MediaRepo;
  presentations: PresentationsRepo;
  services: ServicesRepo;
  messageTemplates: MessageTemplatesRepo;
  stageLayouts: StageLayoutsRepo;
  mediaRegistry: MediaRegistry;
  waveforms: Waveforms;
  secrets: Secrets;
  keys: Keys;
  history: History;
  displays: Displays;
  library: LibraryEdits;
  /** Looked for once; loaded in other processes only. */
  ndi: NdiLibrary;
  outputWindows: OutputWindows;
  audioLevels: AudioLevels;
  themedSlides: ThemedSlides;
  layers: Layers;
  casts: Casts;
  liveInputs: LiveInputs;
  minimizePause: MinimizePause;
  installedBibles: InstalledBibles;
  bibleSearcher: WorkerThread<BibleSearcher>;
  ebible: EbibleCatalogue;
  bibles: BibleService;
  bibleInstaller: BibleInstaller;
  resolver: Resolver;
  show: ShowEngine;
  channels: ChannelHub;
  webPages: WebPages;
  automation: Automation;
  gate: CallGate;
  /** What others than the studio do with the show. */
  act: ActionRunner;
  /** The paired devices. */
  clients: ClientsRepo;
  /** Where they and this computer's followers reach the show. */
  apiServer: ApiServer;
  /** Shows what another computer does. */
  follower: Follower;
  broadcaster: Broadcaster;
  /** What a church that is signed in has without keys of its own. */
  hostedAi: HostedAi;
  /** The language model. */
  claude: ClaudeClient;
  /** For phones. */
  captionTranslator: CaptionTranslator;
  /** Turns speech into text on this computer. */
  speech: WhisperEngine;
  /** Fetches the models that it needs. */
  modelDownloader: ModelDownloader;
  /** Those whose download the operator does not want to be offered, until the program ends. */
  dismissedModels: Set<SpeechModelKind>;
  /** Finds verses in that text. */
  verses: VerseFinder;
  /** Finds songs and saved quotations in it. */
  recogniser: Asked<Recogniser>;
  /** Listens to the preacher and the singers. */
  ai: AiEngine;
  /** The points that he announces. */
  keyPoints: KeyPointDetector;
  /** How the studio fares with them; nothing is known of them while its page is gone. */
  microphones: AiStatus['mics'];
}

/** Filled by `start`. A part that is asked for before its turn fails by name. */
export function noParts(): Parts {
  // biome-ignore lint/plugin: the one record that is typed before it is full
  return new Proxy({} as Parts, {
    get(made, name) {
      if (!(name in made)) throw new Error(`${String(name)} was used before it was made`);
      return Reflect.get(made, name);
    },
  });
}
