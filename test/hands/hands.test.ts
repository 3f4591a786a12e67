import { test } from 'vitest';
import { openHands } from './openHands.ts';

test('opens', async () => {
  await openHands();
});
