/*
 * Pins which transcripts count as silence or noise, and which slips of the speech model are
 * mended.
 */
import { expect, test } from 'vitest';
import { cleanHeard } from './cleanHeard.ts';

// A sentence is folded from the fourth time on, so three times "Amen." stay; the cut-off "Good"
// goes because the repeated sentence begins with it.
test.each([
  ['Thank you.', ''],
  ['Thank you, church.', 'Thank you, church.'],
  ['(bouncy music)', ''],
  ['[ gun', ''],
  ['(scraping) (scraping) (scr', ''],
  ['(sighs) For God so loved the world', '(sighs) For God so loved the world'],
  ['Grace to you. Good morning. Good morning. Good morning. Good morning. Good', 'Grace to you. Good morning.'],
  ['Holy. Holy. Holy. Holy. Lord God', 'Holy. Lord God'],
  ['Amen. Amen. Amen.', 'Amen. Amen. Amen.'],
  ['Isaiah 40,  versus 31 and John 3;16', 'Isaiah 40, verse 31 and John 3:16'],
])('of "%s" the screens get "%s"', (raw, text) => expect(cleanHeard(raw)).toBe(text));
