/*
 * Loads one picture of the library by its id and lets the operator place it in the dialog, with no
 * other layers drawn around it. The outer component fetches the file, the inner one mounts when it
 * is there, so the dialog starts from settings that are already known.
 */
import type { MediaItem } from '../../../shared/library/media.ts';
import type { PicturePlacement } from '../../../shared/show/picturePlacement.ts';
import { notify } from '../../kit/studio.ts';
import { useLoaded } from '../../kit/useLoaded.ts';
import { useT } from '../../kit/useT.ts';
import { PlacementDialog } from './PlacementDialog.tsx';

interface PictureDialogProps {
  mediaId: string;
  onClose: () => void;
  onSaved?: (placement: PicturePlacement) => void;
}

/** Where a picture of the library lies wherever it is shown. */
export function PictureDialog({ mediaId, ...rest }: PictureDialogProps) {
  // An item of another kind is passed over like a missing one, and then no dialog is drawn.
  const file = useLoaded(async () => (await orv.media.get([mediaId])).find(({ kind }) => kind === 'image'), rest.onClose);
  return file && <PlaceFile file={file} {...rest} />;
}

function PlaceFile({ file, onClose, onSaved }: { file: MediaItem } & Omit<PictureDialogProps, 'mediaId'>) {
  const t = useT();
  const { id, url, fileName: name, settings } = file;
  const { fit, transform, outputTransforms } = settings;

  async function save(placement: PicturePlacement) {
    // The placement is spread last, so it replaces the old one while the other settings stay. If
    // the update fails, neither the notice nor onSaved follows.
    await orv.media.update(id, { ...settings, ...placement });
    notify(t('pictureEditor.librarySaved', { name }));
    onSaved?.(placement);
  }
  return (
    <PlacementDialog
      title={t('pictureEditor.dialogTitle', { name })}
      picture={{ kind: 'image', mediaUrl: url, name, fit }}
      layers={{}}
      layer="media"
      saved={{ transform, outputTransforms }}
      hint={t('pictureEditor.libraryHint')}
      onSave={save}
      onClose={onClose}
    />
  );
}
