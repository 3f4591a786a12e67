/*
 * Asks the gate for calls under different roles and locks and compares what comes back: the
 * answer, or the words of the refusal. The two tables use answers that merely say "done", so they
 * test the checks and leave the library as it was. The last test puts the real answers behind the
 * gate and goes through the phone's actions, so there a call that passes changes the shared
 * library and is undone again.
 */
import { expect, test } from 'vitest';
import { editableLibrary } from '../../../test/editableLibrary.ts';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { sayError } from '../../i18n/said.ts';
import type { Team } from '../../shared/cloud/checks.ts';
import type { Role } from '../../shared/cloud/permissions.ts';
import { noParts } from '../app/parts.ts';
import { serviceAnswers } from '../app/serviceAnswers.ts';
import { makeActions } from '../remote/makeActions.ts';
import { CallGate } from './CallGate.ts';
import { CALL_CHECKS } from './callChecks.ts';

/**
 * With nothing given, an owner asks and no lock stands in the way, so a test names just what it is
 * about.
 */
interface Others {
  role?: Role;
  /** What Ana edits in the office: the id of an item or of a service. */
  locked?: string | null;
}

/** The items A to E stand in the service Sunday, which is open, and X and Y in that of Easter. */
const library = editableLibrary();
const team = ({ role = 'owner', locked = null }: Others): Team => ({
  role: () => role,
  // Items have ids of one letter here and services longer ones, so the length tells which kind
  // `locked` means. A check that asked about "Sunday" as an item would find no lock, and the call
  // would wrongly pass in the table of locks.
  lockedBy: (kind, id) => (id === locked && (kind === 'service') === id.length > 1 ? { name: 'Ana', device: 'Office' } : null),
  serviceOf: (id) => library.services.item(id)?.serviceId ?? null,
  openService: () => 'Sunday',
});

/** What the studio hears when every call that passes answers "done". */
async function ask(others: Others, call: string, args: unknown[]): Promise<unknown> {
  const answers = Object.fromEntries(Object.keys(CALL_CHECKS).map((name) => [name, () => 'done']));
  // Asking as the studio keeps the limit on short actions out of the tables. A refusal becomes its
  // message, so both outcomes compare as plain values.
  return new CallGate({ team: team(others), answers }).ask('studio', call, ...args).catch((error: Error) => error.message);
}

// Arguments can decide what a call counts as: `songs.save` adds without an id and changes with
// one, and `cloud.lock` is about services or service items by its first argument.
test.each<[least: 'Viewer' | 'Operator' | 'Editor', what: string, call: string, args: unknown[]]>([
  ['Viewer', 'look for songs', 'songs.list', []],
  ['Operator', 'add songs', 'songs.save', [{ title: 'Joy' }]],
  ['Operator', 'change songs', 'songs.save', [{ id: 'Grace' }]],
  ['Editor', 'delete songs', 'songs.remove', ['Grace']],
  ['Operator', 'add songs', 'songs.import', []],
  ['Operator', 'add themes', 'themes.save', [{ name: 'Sea' }]],
  ['Editor', 'delete themes', 'themes.remove', ['Dark']],
  ['Operator', 'change themes', 'themes.setDefault', ['Dark']],
  ['Viewer', 'try a theme in Preview', 'themes.draft', ['Dark', null]],
  ['Operator', 'change presentations', 'presentations.save', [{ id: 'Sermon' }]],
  ['Editor', 'delete presentations', 'presentations.remove', ['Sermon']],
  ['Operator', 'add presentations', 'presentations.importPptx', []],
  ['Operator', 'add media', 'media.import', []],
  ['Operator', 'change media', 'media.update', ['a', {}]],
  ['Operator', 'change media', 'media.rename', ['a', 'Sea']],
  ['Editor', 'delete media', 'media.remove', ['a']],
  ['Editor', 'delete media', 'media.removeMany', [['a']]],
  ['Editor', 'delete media', 'cleanup.remove', [[], ['a']]],
  ['Operator', 'add messages', 'templates.save', [{}]],
  ['Editor', 'delete messages', 'templates.remove', ['Car']],
  ['Operator', 'add stage layouts', 'stageLayouts.save', [{}]],
  ['Editor', 'delete stage layouts', 'stageLayouts.remove', ['Band']],
  ['Viewer', 'open another service', 'services.open', ['Easter']],
  ['Editor', 'create services', 'services.create', ['Pentecost']],
  ['Editor', 'delete services', 'services.remove', ['Easter']],
  ['Operator', 'change services', 'services.rename', ['Easter', 'Hope']],
  ['Operator', 'change services', 'services.update', ['Easter', {}]],
  ['Operator', 'change services', 'services.addItem', [{}]],
  ['Operator', 'change services', 'services.addItems', [[{}]]],
  ['Operator', 'change services', 'services.duplicateItems', [['A']]],
  ['Operator', 'change service items', 'services.moveItem', ['A', 1]],
  ['Operator', 'change service items', 'services.moveItems', [['A'], 1]],
  ['Operator', 'change service items', 'services.updateItem', [{ id: 'A' }]],
  ['Operator', 'change service items', 'services.setMusicKey', ['B', 'G']],
  ['Operator', 'change service items', 'services.removeItem', ['A']],
  ['Operator', 'change service items', 'services.removeItems', [['A']]],
  ['Viewer', 'run the show', 'show.goLive', []],
  ['Operator', 'change services', 'cloud.lock', ['service', 'Sunday']],
  ['Operator', 'change service items', 'cloud.lock', ['service_item', 'A']],
  ['Editor', 'push services to campuses', 'cloud.pushToCampuses', ['Sunday']],
])('%s or above can %s: %s with %j', async (least, what, call, args) => {
  const heard = await Promise.all((['viewer', 'operator', 'editor', 'owner'] as const).map((role) => ask({ role }, call, args)));
  // How many of the roles, from the lowest up, are refused. For Editor it is 2: viewer and
  // operator get the refusal, editor and owner "done". For Viewer it is 0, so `what` is not
  // compared there.
  const refused = { Viewer: 0, Operator: 1, Editor: 2 }[least];
  expect(heard).toEqual(heard.map((_, rank) => (rank < refused ? `Only an ${least} or above can ${what}.` : 'done')));
});

// The ids under `whileLocked` are locked one at a time. An item is held up by its own lock and by
// that of its service: X stands in Easter, so a lock on Sunday does not matter to it. For the item
// "gone", an added item or an update without an id, the open service counts. `services.remove`
// without an id passes even while Sunday is locked.
test.each<[call: string, args: unknown[], whileLocked: { [id: string]: 'refused' | 'done' }]>([
  ['services.updateItem', [{ id: 'A' }], { A: 'refused', B: 'done', Sunday: 'refused', Easter: 'done' }],
  ['services.setMusicKey', ['X', 'G'], { X: 'refused', Sunday: 'done', Easter: 'refused' }],
  ['services.moveItem', ['A', 1], { A: 'refused', B: 'done', Sunday: 'refused' }],
  ['services.removeItem', ['gone'], { A: 'done', Sunday: 'refused' }],
  ['services.removeItems', [['A', 'B', 'C']], { B: 'refused', D: 'done', Sunday: 'refused' }],
  ['services.addItem', [{ id: 'X' }], { A: 'done', Sunday: 'refused', Easter: 'done' }],
  ['services.rename', ['Easter', 'Hope'], { X: 'done', Sunday: 'done', Easter: 'refused' }],
  ['services.update', [], { Sunday: 'refused' }],
  ['services.remove', ['Easter'], { Sunday: 'done', Easter: 'refused' }],
  ['services.remove', [], { Sunday: 'done' }],
])('%s with %j waits for who edits that elsewhere', async (call, args, whileLocked) => {
  for (const [locked, outcome] of Object.entries(whileLocked)) {
    const refusal = 'Being edited by Ana (Office). Try again when they have finished.';
    // The locked id stands on both sides so that a failure shows which lock it was.
    expect([locked, await ask({ locked }, call, args)]).toEqual([locked, outcome === 'done' ? 'done' : refusal]);
  }
});

test('a phone changes the key of a song as the studio does: with the same rights, and to be undone', async () => {
  const parts = Object.assign(noParts(), library, { bibles: { label: String, reference: String } });
  const phone = (others: Others) => {
    const gate = new CallGate({ team: team(others), answers: serviceAnswers(parts) });
    return { gate, act: makeActions({ gate, show: { hasCountdown: () => false } }) };
  };
  const key = () => library.services.plan('B')?.musicKey;

  const refused = phone({ role: 'viewer' }).act('phone', 'set-key', { itemId: 'B', key: 'd#' });
  const french = await refused.catch((error) => sayError(error, appTranslator('fr')));
  expect(french).toBe('Seul un Opérateur ou un rôle supérieur peut modifier des éléments du culte.');
  await expect(phone({ locked: 'B' }).act('phone', 'set-key', { itemId: 'B', key: 'd#' })).rejects.toThrow('Being edited by Ana');
  // Neither the viewer's call nor the one that met a lock has reached the library.
  expect(key()).toBe('G');

  // An operator may remove items in the studio, so the last refusal below comes from the caller
  // being a phone and not from the role.
  const { gate, act } = phone({ role: 'operator' });
  await act('phone', 'set-key', { itemId: 'B', key: 'd#' });
  // D sharp is kept under its flat name.
  expect(key()).toBe('Eb');
  library.history.undo();
  expect(key()).toBe('G');

  // The studio's other calls are not for phones.
  await expect(gate.ask('phone', 'services.removeItem', 'B')).rejects.toThrow('Unknown request services.removeItem');
});
