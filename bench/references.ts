import { findSpokenReferences } from '../src/main/detection/findSpokenReferences.ts';
import { formatReference, parseReference } from '../src/shared/scripture/references.ts';
import { compare } from './compare.ts';

const SERMON = `Turn with me to the book of Ephesians chapter two verses eight through ten and then we go on to Romans 8:28 sorry 29 because
  everything that Jerimiah 29 11 promises the people in exile is promised to us and when you are tired
  read Psalm twenty three before you sleep and the next verse too for he is good`;
const TYPED = 'Rom 8:28, 31; 1 John 4:8-10';
const [passage] = parseReference(TYPED) ?? [];
if (!passage) throw new Error(`${TYPED} is no reference`);
const { book, chapter, verse } = passage.start;

compare(
  'find in 60 spoken words',
  () => findSpokenReferences(SERMON, { last: passage.end, correcting: false }),
  () => SERMON.match(/[a-z]+|\d+/gi),
);
compare(
  'read three typed references',
  () => parseReference(TYPED),
  () => TYPED.match(/(\d? ?[a-z]+) (\d+):(\d+)/gi),
);
compare(
  'write a reference',
  () => formatReference(passage),
  () => `${book} ${chapter}:${verse}`,
);
