/*
 * Stores three messages in a database in memory, then removes and saves some of them again to see
 * how the order of the list holds. It also checks the defaults of a cleaned message.
 */
import { expect, test } from 'vitest';
import { cleanMessageTemplate } from '../../shared/library/messageTemplates.ts';
import { MessageTemplatesRepo } from './MessageTemplatesRepo.ts';
import { openDatabase } from './openDatabase.ts';

test('a message keeps its place when it is saved again', () => {
  const templates = new MessageTemplatesRepo(openDatabase(':memory:').db);
  const message = (id: string, template = 'Vehicle {plate}') => ({ ...cleanMessageTemplate({ name: id, template, style: 'ticker' }), id });
  for (const id of ['nursery', 'car', 'lights']) templates.put(message(id));
  templates.remove('car');
  templates.put(message('nursery', '{child}, please'));
  templates.put(message('car'));
  // `nursery` was only updated and stays first. `car` was removed, so it comes back as a new row
  // behind `lights`.
  expect(templates.list()).toEqual([message('nursery', '{child}, please'), message('lights'), message('car')]);
  expect(templates.get('car')).toEqual({ id: 'car', name: 'car', template: 'Vehicle {plate}', style: 'ticker', targets: 'all' });
  expect(() => message('car', ' ')).toThrow('A message needs a name and some text');
});
