import { parsePlainText } from '../src/shared/import/parsePlainText.ts';
import { compare } from './compare.ts';

const stanza = (number: number) => `[Verse ${number}]
G        C        G
Amazing grace, how [C]sweet the [G]sound
That saved a wretch like me, ${number} times
I once was lost, but now am found

Chorus
My chains are gone, I've been set free
`;
const PASTED = Array.from({ length: 400 }, (_, number) => stanza(number))
  .join('\n')
  .slice(0, 50_000);

// 50,000 characters in less than 50 ms: more than 20 a second.
compare(
  'split 50,000 pasted characters',
  () => parsePlainText(PASTED),
  () => PASTED.split(/\n\n+/).map((block) => block.split('\n').map((line) => line.trim())),
);
