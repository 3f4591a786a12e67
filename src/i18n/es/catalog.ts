/*
 * Gathers the Spanish text groups into one object, es, with one property per group. Each sibling
 * module exports a constant, and that same name becomes the property, so a string is reached by
 * group and then key: modal.ts's close is es.modal.close. The groups are held by reference, not
 * copied or merged, which is why cleanup, modal and shortcuts can each have their own close
 * without colliding. The type import is erased at compile time and loads nothing at run time; it
 * serves only to check es against the English shape.
 */
import type { English, TranslationOf } from '../keys.ts';
import { a11y } from './a11y.ts';
import { ai } from './ai.ts';
import { aiListen } from './aiListen.ts';
import { aiMain } from './aiMain.ts';
import { announce } from './announce.ts';
import { app } from './app.ts';
import { automation } from './automation.ts';
import { automationMain } from './automationMain.ts';
import { backupMain } from './backupMain.ts';
import { backups } from './backups.ts';
import { bibleLibrary } from './bibleLibrary.ts';
import { bibleMain } from './bibleMain.ts';
import { broadcast } from './broadcast.ts';
import { broadcastMain } from './broadcastMain.ts';
import { browser } from './browser.ts';
import { castPage } from './castPage.ts';
import { cleanup } from './cleanup.ts';
import { cloudMain } from './cloudMain.ts';
import { common } from './common.ts';
import { describe } from './describe.ts';
import { designer } from './designer.ts';
import { dialogsMain } from './dialogsMain.ts';
import { errors } from './errors.ts';
import { extras } from './extras.ts';
import { gpu } from './gpu.ts';
import { history } from './history.ts';
import { imported } from './imported.ts';
import { importMain } from './importMain.ts';
import { item } from './item.ts';
import { language } from './language.ts';
import { layers } from './layers.ts';
import { live } from './live.ts';
import { mediaDetails } from './mediaDetails.ts';
import { mediaPane } from './mediaPane.ts';
import { menu } from './menu.ts';
import { midi } from './midi.ts';
import { midiIn } from './midiIn.ts';
import { minimizedVideo } from './minimizedVideo.ts';
import { modal } from './modal.ts';
import { names } from './names.ts';
import { notes } from './notes.ts';
import { notesMain } from './notesMain.ts';
import { notifications } from './notifications.ts';
import { outputs } from './outputs.ts';
import { palette } from './palette.ts';
import { pictureEditor } from './pictureEditor.ts';
import { presentationsPane } from './presentationsPane.ts';
import { preview } from './preview.ts';
import { production } from './production.ts';
import { refusals } from './refusals.ts';
import { remoteApi } from './remoteApi.ts';
import { remotePanel } from './remotePanel.ts';
import { resources } from './resources.ts';
import { roles } from './roles.ts';
import { scripture } from './scripture.ts';
import { serviceDetails } from './serviceDetails.ts';
import { servicePane } from './servicePane.ts';
import { services } from './services.ts';
import { settings } from './settings.ts';
import { shortcutList } from './shortcutList.ts';
import { shortcuts } from './shortcuts.ts';
import { shortcutsNotices } from './shortcutsNotices.ts';
import { slideCanvas } from './slideCanvas.ts';
import { slideEditor } from './slideEditor.ts';
import { songEditor } from './songEditor.ts';
import { songs } from './songs.ts';
import { sound } from './sound.ts';
import { speechModels } from './speechModels.ts';
import { stage } from './stage.ts';
import { stageEditor } from './stageEditor.ts';
import { statusBar } from './statusBar.ts';
import { store } from './store.ts';
import { storeMain } from './storeMain.ts';
import { studio } from './studio.ts';
import { suggestions } from './suggestions.ts';
import { team } from './team.ts';
import { themeEditor } from './themeEditor.ts';
import { themesPane } from './themesPane.ts';
import { titleBar } from './titleBar.ts';
import { updater } from './updater.ts';
import { workspace } from './workspace.ts';

/**
 * Shorthand properties tie three things together: the exported constant, the import and the key in
 * the catalog. Renaming a constant therefore renames its group, and a new group needs both an
 * import above and an entry here; an import alone leaves it out of es. The annotation makes
 * TranslationOf<English> the type that users of es see, rather than the literal's own.
 * TypeScript's excess-property check on object literals looks at the group names listed here, not
 * at strings inside the imported groups, because those arrive as variables and not as fresh
 * literals.
 */
export const es: TranslationOf<English> = {
  common,
  language,
  roles,
  titleBar,
  gpu,
  minimizedVideo,
  app,
  production,
  statusBar,
  outputs,
  shortcutsNotices,
  a11y,
  shortcutList,
  slideEditor,
  songEditor,
  themeEditor,
  designer,
  pictureEditor,
  sound,
  browser,
  bibleLibrary,
  stageEditor,
  songs,
  slideCanvas,
  stage,
  workspace,
  servicePane,
  preview,
  live,
  resources,
  scripture,
  mediaPane,
  presentationsPane,
  themesPane,
  extras,
  palette,
  notifications,
  suggestions,
  studio,
  announce,
  aiListen,
  midiIn,
  ai,
  speechModels,
  backups,
  broadcast,
  cleanup,
  imported,
  item,
  layers,
  mediaDetails,
  midi,
  modal,
  notes,
  automation,
  remotePanel,
  serviceDetails,
  services,
  settings,
  shortcuts,
  store,
  team,
  errors,
  history,
  describe,
  names,
  refusals,
  cloudMain,
  broadcastMain,
  backupMain,
  importMain,
  aiMain,
  notesMain,
  automationMain,
  bibleMain,
  storeMain,
  updater,
  menu,
  dialogsMain,
  remoteApi,
  castPage,
};
