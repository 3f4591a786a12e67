import { useEffect, useState } from 'react';
import type { ImageContent, LayerState } from '../../../shared/show/layers.ts';
import { type PicturePlacement, pictureIdOf, samePlacement } from '../../../shared/show/picturePlacement.ts';
import type { ShowPosition } from '../../../shared/show/showState.ts';
import { announce } from '../../kit/speech/announce.ts';
import { act, actOk, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { PlacementEditor } from './PlacementEditor.tsx';
import { type PlacementHistory, usePlacementHistory } from './placementHistory.ts';

interface PictureEditorProps {
  position: ShowPosition;
  /** The one on the slide in Preview. */
  picture: ImageContent;
  layers: Partial<LayerState>;
  onClose: () => void;
}

const RESTS_MS = 60;

/** Places the picture in Preview. The screens show it there when it goes live. */
export function PictureEditor({ position, picture, layers, onClose }: PictureEditorProps) {
  const t = useT();
  const pictureId = pictureIdOf(position.item.item, position.serviceItemId);
  const isStaged = useStudio(({ show }) => show?.stagedPicture === true);
  const [wasStaged, follow] = useState(isStaged);
  const [endings, setEndings] = useState(0);
  // It has gone live, or was put back: the operator begins anew from there.
  if (isStaged !== wasStaged) {
    follow(isStaged);
    if (wasStaged) setEndings(endings + 1);
  }
  const shown = { transform: picture.transform ?? null, outputTransforms: picture.perOutput ?? {} };
  const history = usePlacementHistory(shown, `${pictureId} ${picture.mediaUrl} ${endings}`);
  useStaging(history, shown, pictureId);

  async function discard() {
    if (!(await actOk(() => orv.show.stagePicture(null, pictureId)))) return;
    setEndings((before) => before + 1);
    announce(t('pictureEditor.discarded'));
  }

  return (
    <PlacementEditor
      picture={picture}
      layers={layers}
      layer="media"
      history={history}
      buttons={
        <button type="button" className="button" onClick={onClose}>
          {t('pictureEditor.done')}
        </button>
      }
      status={
        isStaged ? (
          <>
            {t(position.serviceItemId === null ? 'pictureEditor.stagedDraft' : 'pictureEditor.stagedService')}
            <button type="button" className="button" onClick={discard}>
              {t('pictureEditor.discard')}
            </button>
          </>
        ) : (
          t('pictureEditor.hint')
        )
      }
    />
  );
}

/**
 * Preview gets the new place when the hand rests. Whatever is pressed next may send it to the screens, so it does not wait for longer than
 * that; a key that is held down is one press.
 */
function useStaging({ placement, changed }: PlacementHistory, shown: PicturePlacement, pictureId: string): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each place that the operator gives it
  useEffect(() => {
    if (!changed || samePlacement(placement, shown)) return;
    const waiting = new AbortController();
    const { signal } = waiting;
    const send = () => {
      waiting.abort();
      void act(() => orv.show.stagePicture(placement, pictureId));
    };
    const timer = setTimeout(send, RESTS_MS);
    signal.addEventListener('abort', () => clearTimeout(timer));
    window.addEventListener('keydown', ({ repeat }) => repeat || send(), { signal, capture: true });
    window.addEventListener('pointerdown', send, { signal, capture: true });
    return () => waiting.abort();
  }, [placement, pictureId]);
}
