import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { installSmallModel } from '../../../test/smallModels.ts';
import { startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';

test('the studio offers the speech model that the operator needs, until he has it or puts the offer away', async () => {
  const folder = usedFolder();
  const { desktop } = await startProgram(undefined, folder);
  const orv = studioPage(desktop);
  const offers: unknown[] = [];
  orv.onState(({ ai }) => ai && offers.push(ai.modelOffer && [ai.modelOffer.kind, ai.modelOffer.blocking, ai.modelOffer.meanwhile]));
  const offered = (...offer: unknown[]) => vi.waitFor(() => expect(offers.at(-1)).toEqual(offer.length > 0 ? offer : null));

  expect((await orv.getState()).ai).toMatchObject({ modelOffer: null, modelsFolder: join(folder, 'models/whisper') });
  await orv.settings.set('ai.captions', true);
  await offered('accurate', true, null);
  installSmallModel(folder);
  await orv.settings.set('ai.model', 'accurate');
  await offered('accurate', false, 'fast');
  await orv.ai.dismissModelOffer('accurate');
  await offered();
  await orv.ai.downloadModel('accurate');
  await offered('accurate', false, 'fast');
  const { models } = (await orv.getState()).ai;
  const message = expect.stringContaining('interrupted');
  expect(models).toMatchObject([
    { kind: 'fast', where: 'downloaded' },
    { where: null, download: { stage: 'error', message } },
  ]);

  await orv.ai.removeModel('fast');
  await offered('accurate', true, null);
  await orv.ai.showModelsFolder();
  expect(desktop.opened).toEqual([join(folder, 'models/whisper')]);
  // @ts-expect-error A page can send anything.
  await expect(orv.ai.removeModel('../..')).rejects.toThrow('Unknown speech model');
});
