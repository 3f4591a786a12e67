/*
 * Reads a Protocol Buffers document by the numbers of its fields, since the encoded bytes carry no
 * names. The words belong to cues, groups list cues by id, and arrangements list groups by id.
 * Cues are therefore read first and put in a map, from which the groups take their slides. The ids
 * pass through uuidOf, which puts them in capitals so that both ends of a reference agree.
 */
import { failure } from '../../i18n/said.ts';
import { ProtoMessage } from './ProtoMessage.ts';
import type { ProPresenterDoc } from './proPresenterDoc.ts';
import { rtfToText } from './rtfToText.ts';

// The numbers of the fields, by the messages that hold them.
const P_NAME = 3;
const P_SELECTED_ARRANGEMENT = 10;
const P_ARRANGEMENTS = 11;
const P_CUE_GROUPS = 12;
const P_CUES = 13;
const P_CCLI = 14;

const CCLI_AUTHOR = 1;
const CCLI_ARTIST_CREDITS = 2;
const CCLI_SONG_TITLE = 3;
const CCLI_PUBLISHER = 4;
const CCLI_COPYRIGHT_YEAR = 5;
const CCLI_SONG_NUMBER = 6;

const ARR_UUID = 1;
const ARR_NAME = 2;
const ARR_GROUP_IDS = 3;

const CG_GROUP = 1;
const CG_CUE_IDS = 2;
const GROUP_UUID = 1;
const GROUP_NAME = 2;

const CUE_UUID = 1;
const CUE_ACTIONS = 10;
const ACTION_SLIDE = 23;
const SLIDE_TYPE_PRESENTATION = 2;
const PRESENTATION_SLIDE_BASE = 1;

const SLIDE_ELEMENTS = 1;
const SLIDE_ELEMENT_ELEMENT = 1;
const GRAPHICS_TEXT = 13;
const TEXT_RTF = 5;

const UUID_STRING = 1;

/** A document of ProPresenter 7. */
export function parsePro7(bytes: Buffer, fileName: string): ProPresenterDoc {
  try {
    return readPresentation(ProtoMessage.decode(bytes));
  } catch {
    // Whatever goes wrong in decoding, in the check for a presentation or in reading the RTF is
    // told with this one message.
    throw failure('importMain.proPresenterUnreadable', { name: fileName });
  }
}

function readPresentation(presentation: ProtoMessage): ProPresenterDoc {
  // The encoding has no signature of its own, so bytes of another kind may happen to decode. A
  // name or a cue is the least that is asked for.
  if (!presentation.has(P_NAME) && !presentation.has(P_CUES)) throw new Error('This is no presentation');
  // Shaped like a group with an empty name, so that the cues can stand in as groups when the
  // document has none.
  const cues = presentation.messages(P_CUES).map((cue) => ({ id: uuidOf(cue.message(CUE_UUID)), name: '', slides: cueText(cue) }));
  const slidesOf = new Map(cues.map(({ id, slides }) => [id, slides]));
  // A cue listed in two groups gives its slides to both, and an id without a cue adds nothing.
  const groups = presentation.messages(P_CUE_GROUPS).map((cueGroup) => {
    const group = cueGroup.message(CG_GROUP);
    return {
      id: uuidOf(group?.message(GROUP_UUID)),
      name: group?.string(GROUP_NAME) ?? '',
      slides: cueGroup.messages(CG_CUE_IDS).flatMap((id) => slidesOf.get(uuidOf(id)) ?? []),
    };
  });
  const ccli = presentation.message(P_CCLI);
  const about = (field: number) => ccli?.string(field).trim() ?? '';
  const number = (field: number) => String(ccli?.uint(field) || '');
  return {
    title: presentation.string(P_NAME).trim() || about(CCLI_SONG_TITLE),
    author: about(CCLI_AUTHOR) || about(CCLI_ARTIST_CREDITS),
    copyright: [number(CCLI_COPYRIGHT_YEAR), about(CCLI_PUBLISHER)].filter(Boolean).join(' '),
    ccli: number(CCLI_SONG_NUMBER),
    groups: groups.length > 0 ? groups : cues,
    arrangements: presentation.messages(P_ARRANGEMENTS).map((arrangement) => ({
      id: uuidOf(arrangement.message(ARR_UUID)),
      name: arrangement.string(ARR_NAME),
      groupIds: arrangement.messages(ARR_GROUP_IDS).map(uuidOf),
    })),
    selectedArrangement: uuidOf(presentation.message(P_SELECTED_ARRANGEMENT)),
  };
}

/**
 * Empty for a missing id, so callers need not check for one.
 */
const uuidOf = (id: ProtoMessage | null | undefined): string => id?.string(UUID_STRING).toUpperCase() ?? '';

/** The text of each slide that a cue shows. */
function cueText(cue: ProtoMessage): string[] {
  return cue.messages(CUE_ACTIONS).flatMap((action) => {
    const slide = action.message(ACTION_SLIDE)?.message(SLIDE_TYPE_PRESENTATION)?.message(PRESENTATION_SLIDE_BASE);
    // An action without a slide adds nothing, but a slide without words still counts and gives an
    // empty text below.
    if (!slide) return [];
    const texts = slide.messages(SLIDE_ELEMENTS).map((element) => {
      const rtf = element.message(SLIDE_ELEMENT_ELEMENT)?.message(GRAPHICS_TEXT)?.bytes(TEXT_RTF);
      // Null marks an element without RTF, which is dropped before joining so that it leaves no
      // blank line.
      return rtf?.length ? rtfToText(rtf) : null;
    });
    return [texts.filter((text) => text !== null).join('\n')];
  });
}
