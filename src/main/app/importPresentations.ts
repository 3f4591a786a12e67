/*
 * Brings PowerPoint files into the library. A separate thread reads each file into a draft; the
 * draft's media are then written into the library, and its slides are changed to point at the ids
 * these were given. Problems are gathered as warnings in the operator's language and returned with
 * the ids of what came in, so one bad file does not end the import.
 */
import { randomUUID } from 'node:crypto';
import { basename } from 'node:path';
import type { ImportedPresentations } from '../../bridge/calls/presentations.ts';
import { mainT } from '../../i18n/said.ts';
import { mediaKind } from '../../shared/library/mediaKinds.ts';
import type { Presentation } from '../../shared/library/presentations.ts';
import type { SlideDoc } from '../../shared/library/slideDocs.ts';
import { reasonOf } from '../base/reasonOf.ts';
import type { PresentationDraft } from '../import/powerpoint/importPptx.ts';
import type { readPptxFile } from '../import/powerpoint/readPptxFile.ts';
import type { MediaRow } from '../library/media/MediaRepo.ts';
import type { Parts } from './parts.ts';
import { thread } from './thread.ts';

type Needed = Pick<Parts, 'application' | 'media'> & { library: Pick<Parts['library'], 'addPresentation'> };

/** One after the other, each as a step of its own. What is wrong with a file is said, and those after it come in. */
export async function importPresentations(parts: Needed, paths: readonly string[], keepVideo: boolean): Promise<ImportedPresentations> {
  const t = mainT();
  // One reader serves all the files and is stopped after the last. Failures are caught inside the
  // loop, so they do not keep it from being stopped.
  const reader = thread<{ readPptxFile: typeof readPptxFile }>(parts, 'presentationRead');
  const ids: string[] = [];
  const warnings: string[] = [];
  for (const path of paths) {
    const about = (problem: string) => t('importMain.fileProblem', { file: basename(path), problem });
    try {
      const draft = await reader.ask('readPptxFile', path, keepVideo);
      warnings.push(...draft.warnings.map(about));
      // A draft without slides adds no presentation, but its warnings are kept. So `ids` can be
      // shorter than `paths`, and the two cannot be matched by position.
      if (draft.slides.length > 0) ids.push(await savePptx(parts, draft, warnings));
    } catch (error) {
      warnings.push(about(reasonOf(error)));
    }
  }
  reader.stop();
  return { items: ids, ids, warnings };
}

/** Its files first, so that no slide ever shows one that is not there. Answers the id of the presentation. */
async function savePptx({ media, library }: Needed, draft: PresentationDraft, warnings: string[]): Promise<string> {
  // From the key that a file has inside the draft to its row in the library. A file whose name is
  // of no known media kind gets no entry, and `withFiles` later takes that as missing.
  const files = new Map<string, MediaRow>();
  for (const { key, fileName, data } of draft.media) {
    if (mediaKind(fileName)) files.set(key, await media.writeIn(fileName, data));
    else warnings.push(mainT()('importMain.pptxMediaSkipped', { name: fileName }));
  }
  const presentation: Omit<Presentation, 'updatedAt'> = {
    id: randomUUID(),
    title: draft.title,
    source: 'pptx',
    themeId: null,
    slides: draft.slides.map((slide) => withFiles(slide, (key) => files.get(key)?.id ?? null)),
  };
  // The presentation is handed over with the rows of its media. If writing a file failed before
  // this, nothing is added and the caller turns the error into a warning.
  library.addPresentation(presentation, [...files.values()]);
  return presentation.id;
}

/** What shows a file that did not come into the library is left out. */
function withFiles(slide: SlideDoc, idOf: (key: string) => string | null): SlideDoc {
  // Until here `mediaId` and `videoMediaId` hold keys of the draft, not ids of the library.
  const { elements, background, videoMediaId } = slide;
  const withFile = <Shown extends { mediaId: string }>(shown: Shown): Shown | null => {
    const mediaId = idOf(shown.mediaId);
    return mediaId ? { ...shown, mediaId } : null;
  };
  // Missing files are dropped one by one: an image element vanishes from the list, since an empty
  // array adds nothing in `flatMap`, while background and video become null. A slide with a text
  // and an unknown image keeps the text.
  return {
    ...slide,
    elements: elements.flatMap((element) => (element.type === 'image' ? (withFile(element) ?? []) : element)),
    background: background && background.kind !== 'color' ? withFile(background) : background,
    videoMediaId: videoMediaId && idOf(videoMediaId),
  };
}
