import { expect, test } from 'vitest';
import { joinPassages } from './passages.ts';
import { formatVerses, parseReference } from './references.ts';

test.each([
  ['jn 3:16, 17, 19', ['John 3:16–17', 'John 3:19']],
  ['jn 3:36; 4:1-2', ['John 3:36–4:2']],
  ['jn 3:16-18, 17', ['John 3:16–18', 'John 3:17']],
  ['jude 25; rev 1:1', ['Jude 25', 'Revelation 1:1']],
])('"%s" is joined where it has no gap', (typed, passages) => {
  expect(joinPassages(parseReference(typed) ?? []).map(formatVerses)).toEqual(passages);
});
