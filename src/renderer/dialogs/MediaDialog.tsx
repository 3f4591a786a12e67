/*
 * Loads one library file by its id and shows a preview, its facts and its settings in a dialog.
 * MediaDialog mounts MediaForm when the file is there, because the form takes its first settings
 * from it. Edits to the fit and the play fields pass through `set` into one local settings object,
 * which is sent as a whole when `save` runs. The picture editor and the logo button do their work
 * apart from that save, though the editor hands its result to `set` as well.
 */
import { useRef, useState } from 'react';
import { pageAddress } from '../../bridge/pageAddress.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { COMMANDS } from '../../shared/app/commands.ts';
import { formatBytes } from '../../shared/library/formatBytes.ts';
import type { MediaItem, MediaSettings } from '../../shared/library/media.ts';
import type { MediaKind } from '../../shared/library/mediaKinds.ts';
import { Radios } from '../kit/fields/Radios.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { SaveButtons } from '../kit/modals/SaveButtons.tsx';
import { act, notify, useStudio } from '../kit/studio.ts';
import { parts } from '../kit/texts.ts';
import { formatDuration } from '../kit/times.ts';
import { useChanged } from '../kit/useChanged.ts';
import { useLoaded } from '../kit/useLoaded.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import { PictureDialog } from '../live/placing/PictureDialog.tsx';
import styles from './MediaDialog.module.css';
import { PlayFields } from './PlayFields.tsx';

interface MediaDialogProps {
  mediaId: string;
  onClose: () => void;
}

/**
 * A Record over MediaKind, so a new kind does not compile until it has a name here.
 */
const KINDS: Record<MediaKind, PlainKey> = {
  image: 'mediaDetails.kindImage',
  video: 'mediaDetails.kindVideo',
  audio: 'mediaDetails.kindAudio',
};
/**
 * `as const` keeps each value a literal, so that what Radios hands back fits the type of `fit`.
 */
const FITS = [
  { value: 'contain', label: 'mediaDetails.fitContain', hint: 'mediaDetails.fitContainHint' },
  { value: 'cover', label: 'mediaDetails.fitCover', hint: 'mediaDetails.fitCoverHint' },
] as const;

/** What a file of the library is, and how it is shown and played wherever it is used. */
export function MediaDialog({ mediaId, onClose }: MediaDialogProps) {
  // Asks for a list of one id and takes the first entry. An empty answer gives undefined, and then
  // nothing is rendered.
  const file = useLoaded(async () => (await orv.media.get([mediaId]))[0], onClose);
  return file && <MediaForm file={file} onClose={onClose} />;
}

function MediaForm({ file, onClose }: { file: MediaItem; onClose: () => void }) {
  const t = useT();
  const { id, kind, fileName, sizeBytes, width, height, durationMs, url, unshowable } = file;
  // Read from the file at the first render alone: a later `file` prop does not overwrite what is
  // being edited.
  const [settings, change] = useState(file.settings);
  // Its place is saved by the editor that changes it.
  const { transform: _transform, outputTransforms: _places, ...chosen } = settings;
  // Compares the settings without the two places, so a place handed over by the picture editor
  // does not by itself make the dialog unsaved, while a changed fit or volume does.
  const unsaved = useChanged(chosen);
  const [placing, place] = useState(false);
  const { busy, once } = useOnce();
  // One ref serves both tags, hence the joined type. It stays null for a picture, and the play
  // fields then read 0. Otherwise seconds become whole milliseconds: a player at 12.3456 s gives
  // 12346.
  const player = useRef<HTMLVideoElement & HTMLAudioElement>(null);
  // Merges into the newest settings, not those of the render that made the handler, so two changes
  // in a row both hold.
  const set = (changed: Partial<MediaSettings>) => change((now) => ({ ...now, ...changed }));

  async function save() {
    // Sends the place too. The picture editor must therefore pass what it saved to `set`, or this
    // call would send the place from before. A falsy answer keeps the dialog open with its edits.
    if (!(await once(() => orv.media.update(id, settings)))) return;
    notify(t('mediaDetails.saved', { name: fileName }));
    onClose();
  }

  const address = pageAddress(url);
  // The capital matters: JSX takes a lower-case name for a tag of that name, not for a variable.
  const Player = kind === 'audio' ? 'audio' : 'video';
  return (
    <Modal
      title={fileName}
      named
      unsaved={unsaved}
      onClose={onClose}
      footer={
        <>
          {kind === 'image' ? <LogoButton mediaId={id} /> : <span />}
          <SaveButtons busy={busy} onClick={save} onClose={onClose} />
        </>
      }
    >
      <p className={styles.about}>
        {parts(t(KINDS[kind]), formatBytes(sizeBytes, t), width !== null && `${width}×${height}`, formatDuration(durationMs))}
      </p>
      {unshowable && <p className={styles.warning}>{t('mediaDetails.unshowable')}</p>}
      {kind === 'image' ? (
        <img className={styles.picture} src={address} alt="" onError={({ currentTarget }) => currentTarget.removeAttribute('src')} />
      ) : (
        <Player ref={player} className={styles[kind]} src={address} crossOrigin="anonymous" controls />
      )}
      {kind !== 'audio' && (
        <div className={styles.line}>
          <span>{t('mediaDetails.fit')}</span>
          <Radios label={t('mediaDetails.fit')} value={settings.fit} options={FITS} onChange={(fit) => set({ fit })} />
          {kind === 'image' && (
            <button type="button" className="button" title={t('pictureEditor.libraryHint')} onClick={() => place(true)}>
              {t('workspace.editPicture')}
            </button>
          )}
        </div>
      )}
      {kind !== 'image' && (
        <PlayFields settings={settings} onChange={set} playedMs={() => Math.round((player.current?.currentTime ?? 0) * 1000)} />
      )}
      {placing && <PictureDialog mediaId={id} onSaved={set} onClose={() => place(false)} />}
    </Modal>
  );
}

/** Takes effect at once, whatever becomes of the dialog. */
function LogoButton({ mediaId }: { mediaId: string }) {
  const t = useT();
  // One setting holds one id, so choosing this file replaces an earlier logo, and a click on the
  // present logo writes null. While there is no state the comparison is false and the button
  // offers to use the file.
  const isLogo = useStudio(({ state }) => state?.settings['production.logoMediaId'] === mediaId);
  return (
    <button
      type="button"
      className="button large quiet"
      title={t('mediaDetails.logoHint', { key: COMMANDS.logo.keys[0] })}
      onClick={() => act(() => orv.settings.set('production.logoMediaId', isLogo ? null : mediaId))}
    >
      {isLogo ? t('mediaDetails.stopLogo') : t('mediaDetails.useLogo', { key: COMMANDS.logo.keys[0] })}
    </button>
  );
}
