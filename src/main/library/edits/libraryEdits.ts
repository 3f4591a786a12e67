/*
 * Joins the edits of each kind of record into one flat object, built from one set of needs. All
 * groups get the same `needs` object, so their steps land in the same history and undo in the
 * order they were made. The groups are spread one after another, so a method name used in two of
 * them would silently keep the later one.
 */
import { type ItemEditsNeeds, itemEdits } from './itemEdits.ts';
import { type MediaEditsNeeds, mediaEdits } from './mediaEdits.ts';
import { type MessageTemplateEditsNeeds, messageTemplateEdits } from './messageTemplateEdits.ts';
import { type OutputEditsNeeds, outputEdits } from './outputEdits.ts';
import { type PresentationEditsNeeds, presentationEdits } from './presentationEdits.ts';
import { type ServiceEditsNeeds, serviceEdits } from './serviceEdits.ts';
import { type SettingEditsNeeds, settingEdits } from './settingEdits.ts';
import { type SongEditsNeeds, songEdits } from './songEdits.ts';
import { type StageLayoutEditsNeeds, stageLayoutEdits } from './stageLayoutEdits.ts';
import { type ThemeEditsNeeds, themeEdits } from './themeEdits.ts';

/**
 * Needs that groups share, such as `history` or `media`, are one property here and must have
 * compatible types.
 */
export interface LibraryEditsNeeds
  extends SongEditsNeeds,
    ThemeEditsNeeds,
    MediaEditsNeeds,
    PresentationEditsNeeds,
    MessageTemplateEditsNeeds,
    StageLayoutEditsNeeds,
    ServiceEditsNeeds,
    ItemEditsNeeds,
    OutputEditsNeeds,
    SettingEditsNeeds {}

/**
 * Derived from the function, so a method added to a group appears here by itself.
 */
export type LibraryEdits = ReturnType<typeof libraryEdits>;

/** What the operator changes in the library: each edit is one step that can be undone, and none when nothing changes. Takes clean records. */
export const libraryEdits = (needs: LibraryEditsNeeds) => ({
  ...songEdits(needs),
  ...themeEdits(needs),
  ...mediaEdits(needs),
  ...presentationEdits(needs),
  ...messageTemplateEdits(needs),
  ...stageLayoutEdits(needs),
  ...serviceEdits(needs),
  ...itemEdits(needs),
  ...outputEdits(needs),
  ...settingEdits(needs),
});
