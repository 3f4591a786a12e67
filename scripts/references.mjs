// Prints the references in a text, as typed into the search box and as said by a preacher: `npm run references -- "John 3:16, sorry, 17"`.
import { load } from './load.mjs';

const { formatReference, parseReference } = await load('src/shared/scripture/references.ts');
const { findSpokenReferences } = await load('src/main/detection/findSpokenReferences.ts');

const text = process.argv.slice(2).join(' ');
const typed = parseReference(text)?.map((/** @type {unknown} */ passage) => formatReference(passage));
console.log(`typed  ${typed?.join('; ') ?? 'no reference: looked for as words'}`);

const said = findSpokenReferences(text, { last: null, correcting: false });
for (const { ref, start, end, confidence, relative, corrects, unsettled } of said) {
  const remarks = [
    `${Math.round(confidence * 100)} %`,
    `"${text.slice(start, end)}"`,
    relative && 'read on from the one before',
    corrects && `in place of ${formatReference(corrects)}`,
    unsettled && 'taken back',
  ];
  console.log(`said   ${formatReference(ref)}  (${remarks.filter(Boolean).join(', ')})`);
}
if (said.length === 0) console.log('said   no reference');
