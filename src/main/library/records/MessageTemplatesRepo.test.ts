/*
 * Runs one list of messages in a new in-memory database through saving, removal and return, and
 * checks the order that comes out.
 */
import { expect, test } from 'vitest';
import { cleanMessageTemplate } from '../../../shared/library/messageTemplates.ts';
import { openDatabase } from '../openDatabase.ts';
import { MessageTemplatesRepo } from './MessageTemplatesRepo.ts';

test('a message keeps its place when it is saved again, also after it was removed', () => {
  const templates = new MessageTemplatesRepo(openDatabase(':memory:').db);
  const message = (id: string, template = 'Vehicle {plate}') => ({ ...cleanMessageTemplate({ name: id, template, style: 'ticker' }), id });
  for (const id of ['nursery', 'car', 'lights']) templates.put(message(id));
  // The three stand at 0, 1 and 2. This frees place 1, which the repository object remembers.
  templates.remove('car');
  templates.put(message('nursery', '{child}, please'));
  // 'new' comes first on purpose: it gets 3, one past the highest, and does not take the free
  // place 1, to which 'car' then returns.
  for (const id of ['new', 'car']) templates.put(message(id));
  expect(templates.list()).toEqual([message('nursery', '{child}, please'), message('car'), message('lights'), message('new')]);
  expect(templates.get('car')).toEqual({ id: 'car', name: 'car', template: 'Vehicle {plate}', style: 'ticker', targets: 'all' });
  // The error comes from the cleaning inside message(), before a repository is involved.
  expect(() => message('car', ' ')).toThrow('A message needs a name and some text');
});
