import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { BOOTH, emptyFolder } from '../../../test/startProgram.ts';
import { TestDesktop } from '../../../test/TestDesktop.ts';
import { Secrets } from '../base/Secrets.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { SettingsRepo } from '../library/records/SettingsRepo.ts';
import { secretsNeeds } from './keys.ts';
import { settingsNeeds } from './settings.ts';

test('what opens another computer is kept, and nobody who has the library’s file can read it', () => {
  const file = join(emptyFolder(), 'orvella.db');
  const { db } = openDatabase(file);
  const secrets = new Secrets(secretsNeeds({ db, desktop: new TestDesktop([BOOTH]) }));
  const settings = new SettingsRepo(settingsNeeds({ db, secrets }));

  settings.set('follow.token', 'opens-the-door');
  expect(settings.get('follow.token')).toBe('opens-the-door');
  db.close();
  expect(readFileSync(file).includes('opens-the-door')).toBe(false);
});
