import { IPC } from '../../bridge/channels.ts';
import type { AppState } from '../../bridge/state/app.ts';
import { initMainI18n, mainT, sayError } from '../../i18n/said.ts';
import { BackupManager } from '../backup/BackupManager.ts';
import { MediaTrash } from '../backup/MediaTrash.ts';
import { Ending } from '../base/Ending.ts';
import type { Surroundings } from '../base/environment.ts';
import { Keys } from '../base/Keys.ts';
import { Language } from '../base/Language.ts';
import { oncePerTurn } from '../base/oncePerTurn.ts';
import { Secrets } from '../base/Secrets.ts';
import { Waveforms } from '../broadcast/Waveforms.ts';
import { CallGate } from '../cloud/CallGate.ts';
import { History } from '../library/edits/History.ts';
import { libraryEdits } from '../library/edits/libraryEdits.ts';
import { MediaRegistry } from '../library/media/MediaRegistry.ts';
import { MediaRepo } from '../library/media/MediaRepo.ts';
import { MessageTemplatesRepo } from '../library/records/MessageTemplatesRepo.ts';
import { OutputsRepo } from '../library/records/OutputsRepo.ts';
import { PresentationsRepo } from '../library/records/PresentationsRepo.ts';
import { ServicesRepo } from '../library/records/ServicesRepo.ts';
import { SettingsRepo } from '../library/records/SettingsRepo.ts';
import { SongsRepo } from '../library/records/SongsRepo.ts';
import { StageLayoutsRepo } from '../library/records/StageLayoutsRepo.ts';
import { ThemesRepo } from '../library/records/ThemesRepo.ts';
import { AiEngine } from '../listening/AiEngine.ts';
import { CaptionTranslator } from '../listening/claude/CaptionTranslator.ts';
import { ClaudeClient } from '../listening/claude/ClaudeClient.ts';
import { HostedAi } from '../listening/HostedAi.ts';
import { ModelDownloader } from '../listening/speech/ModelDownloader.ts';
import { WhisperEngine } from '../listening/speech/WhisperEngine.ts';
import { Displays } from '../outputs/Displays.ts';
import { OutputWindows } from '../outputs/OutputWindows.ts';
import { StudioGuard } from '../outputs/StudioGuard.ts';
import { ThemedSlides } from '../outputs/ThemedSlides.ts';
import { ApiServer } from '../remote/ApiServer.ts';
import { ClientsRepo } from '../remote/ClientsRepo.ts';
import { Follower } from '../remote/Follower.ts';
import { makeActions } from '../remote/makeActions.ts';
import { ShowFeed } from '../remote/ShowFeed.ts';
import { BibleInstaller } from '../scripture/BibleInstaller.ts';
import { BibleService } from '../scripture/BibleService.ts';
import { EbibleCatalogue } from '../scripture/EbibleCatalogue.ts';
import { Automation } from '../show/Automation.ts';
import { ChannelHub } from '../show/ChannelHub.ts';
import { Layers } from '../show/Layers.ts';
import { MinimizePause } from '../show/MinimizePause.ts';
import { Resolver } from '../show/Resolver.ts';
import { ShowEngine } from '../show/ShowEngine.ts';
import { Casts } from '../video/Casts.ts';
import { LiveInputs } from '../video/LiveInputs.ts';
import { NdiLibrary } from '../video/ndi/NdiLibrary.ts';
import { WebPages } from '../video/WebPages.ts';
import { AudioLevels } from './AudioLevels.ts';
import { applyTheme, languageNeeds, logEndedProcesses, reportGraphics } from './app.ts';
import { automationNeeds, startAutomation } from './automation.ts';
import { backupJobs, backupsNeeds } from './backups.ts';
import { bibleInstallerNeeds, biblesNeeds, ebibleNeeds, openInstalledBibles } from './bibles.ts';
import { NO_BROADCAST } from './broadcast.ts';
import { webPagesNeeds } from './browser.ts';
import { castsNeeds } from './casts.ts';
import { channelsNeeds } from './channels.ts';
import { captionTranslatorNeeds, claudeClientNeeds, hostedAiNeeds, logClaudeUse } from './claude.ts';
import { isDamagedLibrary, offerBackup, rememberBackupFolder } from './damagedLibrary.ts';
import { applyFollow, followerNeeds } from './follow.ts';
import { callGateNeeds } from './gate.ts';
import { startKeyPoints } from './keyPoints.ts';
import { keysNeeds, keysUnlocked, secretsNeeds } from './keys.ts';
import { layersNeeds, minimizePauseNeeds } from './layers.ts';
import { historyNeeds, libraryEditsNeeds, libraryFile, publishWrites, seedLibrary } from './library.ts';
import { chooseLicensed } from './licensedBibles.ts';
import { listenToPages } from './listeners.ts';
import { aiEngineNeeds } from './listening.ts';
import { liveInputsNeeds } from './liveInputs.ts';
import { mediaNeeds, mediaRegistryNeeds, mediaTrashNeeds, waveformsNeeds } from './media.ts';
import { installAppMenu, menuActions } from './menu.ts';
import { ndiLibraryNeeds } from './ndi.ts';
import { themedSlidesNeeds } from './outputPages.ts';
import { displaysNeeds, forgiveGraphics, makeFirstOutput, outputWindowsNeeds, reconcile } from './outputs.ts';
import { noParts, type Parts } from './parts.ts';
import { endBeforeQuit } from './quitting.ts';
import { apiServerNeeds, applyRemote, makePin } from './remote.ts';
import { finishRestore, openOrRestore } from './restore.ts';
import { settingsNeeds } from './settings.ts';
import { resolverNeeds, showNeeds } from './show.ts';
import { showFeedNeeds } from './showFeed.ts';
import { pushState, snapshot } from './snapshot.ts';
import { modelDownloaderNeeds, whisperEngineNeeds } from './speech.ts';
import { closeStudio, openStudio, studioGuardNeeds } from './studio.ts';
import { thread } from './thread.ts';
import { startVerses } from './verses.ts';

/** What the process knows before the program starts. */
export interface Given
  extends Surroundings,
    Pick<Parts, 'desktop' | 'clock' | 'log' | 'folder' | 'application' | 'startedAt' | 'speechModels'> {
  version: string;
  /** An installed copy, not one that is being developed. */
  packaged: boolean;
  gpu: Pick<AppState['app']['gpu'], 'preference' | 'running'>;
}

/** Makes the parts one after the other; what a part calls later may be made later. An obstacle is told once the program can speak. */
export function start({ version, packaged, gpu, fileKeys, ...given }: Given, obstacle: Error | null = null): Parts {
  const parts = Object.assign(noParts(), given);
  const { file: logFile, crashDumps } = given.log;
  parts.app = { version, startupMs: null, logFile, crashDumps, database: libraryFile(given), gpu: { ...gpu, inUse: null, adapters: 0 } };
  logEndedProcesses(parts);
  parts.ending = new Ending(given);
  endBeforeQuit(parts);
  parts.language = new Language(languageNeeds(parts));
  initMainI18n(() => parts.language.mainT());
  parts.studioGuard = new StudioGuard(studioGuardNeeds(parts));
  parts.studio = null;
  parts.revisions = { songs: 0, presentations: 0, media: 0, slides: 0 };
  parts.publish = oncePerTurn((changes) => pushState(parts, changes));
  parts.publishShow = oncePerTurn(() => parts.studio?.page.send(IPC.show, parts.show.state()));
  parts.showFeed = new ShowFeed(showFeedNeeds(parts));
  parts.language.onLanguageChange(() => {
    parts.publish('language');
    parts.showFeed.changed();
  });
  if (obstacle) throw obstacle;
  const { db, restore } = openOrRestore(parts);
  parts.db = db;
  parts.ending.join('the library', () => parts.db.close());
  parts.log.inBackground('Reporting the graphics', reportGraphics(parts));
  parts.mediaTrash = new MediaTrash(mediaTrashNeeds(parts));
  parts.settings = new SettingsRepo(settingsNeeds(parts));
  // Until here the program spoke the system's language.
  parts.language.checkLanguage();
  parts.backupJobs = backupJobs(parts);
  parts.backups = new BackupManager(backupsNeeds(parts));
  parts.outputs = new OutputsRepo(parts.db);
  parts.songs = new SongsRepo(parts.db);
  parts.themes = new ThemesRepo(parts.db);
  parts.media = new MediaRepo(mediaNeeds(parts));
  parts.presentations = new PresentationsRepo(parts.db);
  parts.services = new ServicesRepo(parts.db);
  parts.messageTemplates = new MessageTemplatesRepo(parts.db);
  parts.stageLayouts = new StageLayoutsRepo(parts.db);
  parts.mediaRegistry = new MediaRegistry(mediaRegistryNeeds(parts));
  parts.desktop.serveMedia((url, range) => parts.mediaRegistry.answer(url, range));
  parts.waveforms = new Waveforms(waveformsNeeds(parts));
  parts.secrets = new Secrets(secretsNeeds(parts));
  parts.keys = new Keys(keysNeeds(parts, fileKeys));
  parts.desktop.on('unlocked', () => keysUnlocked(parts));
  seedLibrary(parts);
  makeFirstOutput(parts);
  makePin(parts);
  publishWrites(parts);
  parts.history = new History(historyNeeds(parts));
  parts.displays = new Displays(displaysNeeds(parts));
  parts.library = libraryEdits(libraryEditsNeeds(parts));
  parts.ndi = new NdiLibrary(ndiLibraryNeeds(parts));
  parts.log.inBackground('Asking for NDI', parts.ndi.check());
  parts.outputWindows = new OutputWindows(outputWindowsNeeds(parts));
  forgiveGraphics(parts);
  parts.ending.join('the outputs', () => parts.outputWindows.closeAll());
  parts.showFeed.onChange(() => parts.outputWindows.pushStage());
  parts.audioLevels = new AudioLevels({ clock: parts.clock, send: (levels) => parts.studio?.page.send(IPC.audioLevels, levels) });
  parts.themedSlides = new ThemedSlides(themedSlidesNeeds(parts));
  parts.layers = new Layers(layersNeeds(parts));
  parts.casts = new Casts(castsNeeds(parts));
  parts.ending.join('the casts', () => parts.casts.stop());
  parts.liveInputs = new LiveInputs(liveInputsNeeds(parts));
  parts.ending.join('the live inputs', () => parts.liveInputs.stop());
  parts.minimizePause = new MinimizePause(minimizePauseNeeds(parts));
  parts.installedBibles = openInstalledBibles(parts);
  parts.bibleSearcher = thread(parts, 'bibleSearch');
  parts.ending.join('the search of the Bibles', () => parts.bibleSearcher.stop());
  parts.ebible = new EbibleCatalogue(ebibleNeeds(parts));
  parts.bibles = new BibleService(biblesNeeds(parts));
  chooseLicensed(parts);
  parts.ending.join('the reports of licensed Bibles', () => parts.bibles.reported(), 1000);
  parts.bibleInstaller = new BibleInstaller(bibleInstallerNeeds(parts));
  parts.resolver = new Resolver(resolverNeeds(parts));
  parts.show = new ShowEngine(showNeeds(parts));
  parts.channels = new ChannelHub(channelsNeeds(parts));
  parts.channels.start();
  parts.ending.join('the channels', () => parts.channels.stop());
  parts.webPages = new WebPages(webPagesNeeds(parts));
  parts.ending.join('the web pages', () => parts.webPages.closeAll());
  parts.automation = new Automation(automationNeeds(parts));
  parts.gate = new CallGate(callGateNeeds(parts));
  parts.act = makeActions(parts);
  parts.clients = new ClientsRepo(parts);
  parts.apiServer = new ApiServer(apiServerNeeds(parts));
  parts.ending.join('the remote control', () => parts.apiServer.stop());
  parts.follower = new Follower(followerNeeds(parts));
  parts.ending.join('following another computer', () => parts.follower.stop());
  parts.broadcaster = NO_BROADCAST;
  parts.hostedAi = new HostedAi(hostedAiNeeds(parts));
  parts.claude = new ClaudeClient(claudeClientNeeds(parts));
  parts.ending.join('the use of the language model', () => logClaudeUse(parts));
  parts.captionTranslator = new CaptionTranslator(captionTranslatorNeeds(parts));
  parts.ending.join('the translation of captions', () => parts.captionTranslator.dispose());
  parts.speech = new WhisperEngine(whisperEngineNeeds(parts));
  parts.ending.join('the speech engine', () => parts.speech.stop());
  parts.modelDownloader = new ModelDownloader(modelDownloaderNeeds(parts));
  parts.ending.join('the downloads of speech models', () => parts.modelDownloader.stop());
  parts.dismissedModels = new Set();
  parts.verses = startVerses(parts);
  parts.recogniser = thread(parts, 'recognising');
  parts.ending.join('the recognising of songs', () => parts.recogniser.stop());
  parts.ai = new AiEngine(aiEngineNeeds(parts));
  parts.keyPoints = startKeyPoints(parts);
  parts.ending.join('listening', () => parts.ai.stop());
  parts.microphones = {};
  applyTheme(parts);
  // A library that cannot be read is told now: later the studio would stay empty without a word.
  snapshot(parts);
  listenToPages(parts);
  parts.studio = openStudio(parts);
  parts.ending.join('the studio', () => closeStudio(parts));
  installAppMenu(parts, menuActions(parts), { packaged, version });
  reconcile(parts);
  applyRemote(parts);
  applyFollow(parts);
  parts.ai.apply();
  parts.ending.join('the daily backups', () => parts.backups.stop());
  finishRestore(parts, restore);
  rememberBackupFolder(parts);
  startAutomation(parts);
  return parts;
}

/** When the program cannot start, it says why and ends. */
export async function startOrSayWhy(given: Given, obstacle: Promise<Error | null>): Promise<void> {
  try {
    start(given, await obstacle);
  } catch (error) {
    const { desktop, log } = given;
    log.error('Startup failed', error);
    try {
      const answered = isDamagedLibrary(error) && (await offerBackup(given));
      if (!answered) await sayWhy(given, error);
    } finally {
      desktop.quit();
    }
  }
}

async function sayWhy({ desktop, log }: Given, error: unknown): Promise<void> {
  const t = mainT();
  await desktop.ask({
    kind: 'error',
    title: 'Orvella',
    message: t('dialogsMain.couldNotStart'),
    detail: t('dialogsMain.couldNotStartDetail', { message: sayError(error, t), log: log.file }),
    buttons: [t('common.ok')],
    preset: 0,
    dismissed: 0,
  });
}
