/*
 * Offers a button that opens the placement dialog for a background image, and a second one that
 * takes its place away, shown while it has one. The component stores nothing but whether the
 * dialog is open: a save and a reset both hand a whole new background to onChange, and the owner
 * passes it back in as a prop. The place is the same for all outputs here, so the dialog gets an
 * empty map for them and offers no choice.
 */
import { useState } from 'react';
import type { Background } from '../../../shared/library/themes.ts';
import type { LayerState } from '../../../shared/show/layers.ts';
import { useT } from '../../kit/useT.ts';
import { libraryUrl } from '../themeLayers.ts';
import { PlacementDialog } from './PlacementDialog.tsx';

type ImageBackground = Extract<Background, { kind: 'image' }>;

interface BackgroundPictureProps {
  background: ImageBackground;
  /** Of its file. */
  name: string;
  /** What stands before it. */
  backdrop: Partial<LayerState>;
  onChange: (background: ImageBackground) => void;
}

/** Places the picture behind a theme or a slide, which keeps the place when it is saved. */
export function BackgroundPicture({ background, name, backdrop, onChange }: BackgroundPictureProps) {
  const t = useT();
  const [placing, place] = useState(false);
  // Split so that a reset, or a save without a transform, hands on a background that lacks the key
  // altogether instead of holding null. The other settings, such as fit, come along unchanged.
  const { transform, ...unplaced } = background;
  return (
    <>
      <button type="button" className="button" title={t('pictureEditor.backgroundHint')} onClick={() => place(true)}>
        {t('workspace.editPicture')}
      </button>
      {transform && (
        <button type="button" className="button quiet" title={t('pictureEditor.resetHint')} onClick={() => onChange(unplaced)}>
          {t('pictureEditor.reset')}
        </button>
      )}
      {placing && (
        <PlacementDialog
          title={t('pictureEditor.dialogTitle', { name })}
          picture={{ kind: 'image', mediaUrl: libraryUrl(background.mediaId), name, fit: background.fit }}
          layers={backdrop}
          layer="background"
          saved={{ transform: transform ?? null, outputTransforms: {} }}
          perOutput={false}
          hint={t('pictureEditor.backgroundHint')}
          onSave={async (placement) => onChange(placement.transform ? { ...unplaced, transform: placement.transform } : unplaced)}
          onClose={() => place(false)}
        />
      )}
    </>
  );
}
