/*
 * Assigns to each operator call, by its name, the check that belongs to it. The calls open to
 * short actions stand in a table of their own, which is spread into the full one, so both share
 * the same entries and a check is changed in one place. Some entries are ready checks such as
 * `free` or `movesItem`; others are built here by `may` and `saves` for one kind of content, as in
 * `may('library.edit', 'media')`. The full table is a `Record` over the keys of `OperatorCalls`,
 * so a call that is added there without an entry here does not compile.
 */
import type { OperatorCalls } from '../../bridge/calls.ts';
import {
  type Check,
  changesItem,
  changesOpenService,
  changesService,
  free,
  locks,
  may,
  movesItem,
  movesItems,
  removesService,
  saves,
} from '../../shared/cloud/checks.ts';

/** What is done by short actions too: phones, control apps and clickers reach these calls and no others. */
export const ACTION_CHECKS = {
  'show.preview': free,
  'show.goLive': free,
  'show.liveAt': free,
  'show.next': free,
  'show.previous': free,
  'show.logo': free,
  'show.black': free,
  'show.clear': free,
  'show.message': free,
  'show.clearMessage': free,
  'show.clock': free,
  'show.resetServiceTimer': free,
  'show.stopAudio': free,
  'show.countdown': free,
  'layers.clear': free,
  'services.setMusicKey': changesItem,
} satisfies { [C in keyof OperatorCalls]?: Check };
/**
 * Just the names listed above, because `satisfies` checks the table against `OperatorCalls` but
 * keeps its own keys; with a type annotation instead, this would become the union of all operator
 * calls. So 'show.next' belongs to it and 'show.selectLive' does not, although both are `free`. A
 * new line in the table above therefore also widens this type. The table is spread first into the
 * full one below: a key repeated further down there would compile and win, and the two tables
 * would then hold different checks for the same call. Keep each action call in the upper table
 * alone.
 */
export type ActionCall = keyof typeof ACTION_CHECKS;

/** Every call has its line here. */
export const CALL_CHECKS: Record<keyof OperatorCalls, Check> = {
  ...ACTION_CHECKS,

  'outputs.create': free,
  'outputs.update': free,
  'outputs.remove': free,
  'outputs.reload': free,
  'outputs.windowForNow': free,

  'settings.set': free,

  'history.undo': free,
  'history.redo': free,

  'layers.set': free,
  'layers.clearAll': free,
  'layers.transport': free,

  'media.pick': free,
  'media.registerDropped': free,
  'media.list': free,
  'media.get': free,
  'media.import': may('library.create', 'media'),
  'media.update': may('library.edit', 'media'),
  'media.rename': may('library.edit', 'media'),
  'media.usage': free,
  'media.remove': may('library.delete', 'media'),
  'media.removeMany': may('library.delete', 'media'),
  'media.probed': free,
  'media.waveform': free,

  'songs.list': free,
  'songs.get': free,
  'songs.save': saves('song'),
  'songs.remove': may('library.delete', 'song'),
  'songs.split': free,
  'songs.import': may('library.create', 'song'),

  'themes.save': saves('theme'),
  'themes.remove': may('library.delete', 'theme'),
  'themes.setDefault': may('library.edit', 'theme'),
  'themes.draft': free,
  'themes.applyToLive': free,

  'presentations.list': free,
  'presentations.get': free,
  'presentations.save': saves('presentation'),
  'presentations.remove': may('library.delete', 'presentation'),
  'presentations.importPptx': may('library.create', 'presentation'),

  'templates.save': saves('template'),
  'templates.remove': may('library.delete', 'template'),

  'stageLayouts.save': saves('stage_layout'),
  'stageLayouts.remove': may('library.delete', 'stage_layout'),

  'services.open': free,
  'services.create': may('service.create', 'service'),
  'services.rename': changesService,
  'services.update': changesService,
  'services.remove': removesService,
  'services.addItem': changesOpenService,
  'services.addItems': changesOpenService,
  'services.duplicateItems': changesOpenService,
  'services.moveItem': movesItem,
  'services.moveItems': movesItems,
  'services.updateItem': changesItem,
  'services.removeItem': movesItem,
  'services.removeItems': movesItems,
  'services.resolveAll': free,

  'show.selectPreview': free,
  'show.stagePicture': free,
  'show.selectLive': free,
  'show.rehearsal': free,

  'channels.show': free,

  'ai.take': free,
  'ai.dismiss': free,
  'ai.cleanLyrics': free,
  'ai.translateSong': free,
  'ai.notesToSlides': changesOpenService,

  'cloud.retryTransfers': free,
  'cloud.notifications': free,
  'cloud.markRead': free,
  'cloud.open': free,
  'cloud.restore': free,
  'cloud.lock': locks,
  'cloud.unlock': free,
  'cloud.pushToCampuses': may('service.push', 'service'),
  'cloud.attach': free,
  'cloud.openAttachment': free,

  'backups.list': free,
  'backups.backUp': free,
  'backups.restore': free,
  'backups.remove': free,
  'backups.openFolder': free,
  'backups.chooseFolder': free,
  'backups.emptyTrash': free,
  'backups.dismissReport': free,

  'updates.check': free,
  'updates.install': free,

  'bible.books': free,
  'bible.catalogue': free,
  'bible.searchAll': free,
  'bible.install': free,
  'bible.importFile': free,
  'bible.remove': free,
  'bible.search': free,
  'bible.passage': free,
  'bible.chapter': free,
  'bible.parse': free,

  search: free,

  'cleanup.scan': free,
  'cleanup.remove': may('library.delete', 'media'),

  'app.openLogs': free,
  'app.setGpuPreference': free,
  'app.restart': free,

  'keys.set': free,
  'keys.remove': free,

  'broadcast.chooseRecordDir': free,

  'remote.newPin': free,
  'remote.removeClient': free,
  'follow.start': free,
  'follow.stop': free,
};
