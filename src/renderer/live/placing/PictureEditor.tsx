import { useEffect, useRef, useState } from 'react';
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
  const about = `${pictureId} ${picture.mediaUrl} ${endings}`;
  const history = usePlacementHistory(shown, about);
  useStaging(history, shown, pictureId, about);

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
function useStaging({ placement, changed }: PlacementHistory, shown: PicturePlacement, pictureId: string, about: string): void {
  /** Preview shows what it was told a moment later: a step back may come before that. */
  const told = useRef({ about, placement: shown });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each place that the operator gives it
  useEffect(() => {
    if (told.current.about !== about) told.current = { about, placement: shown };
    if (!changed || samePlacement(placement, told.current.placement)) return;
    const waiting = new AbortController();
    const { signal } = waiting;
    const send = () => {
      waiting.abort();
      told.current = { about, placement };
      void act(() => orv.show.stagePicture(placement, pictureId));
    };
    const timer = setTimeout(send, RESTS_MS);
    signal.addEventListener('abort', () => clearTimeout(timer));
    window.addEventListener('keydown', ({ repeat }) => repeat || send(), { signal, capture: true });
    window.addEventListener('pointerdown', send, { signal, capture: true });
    return () => waiting.abort();
  }, [placement, about]);
}
