/*
 * Draws one media file of a resource list as a tile: a picture button, a waveform for every kind
 * but images, and a name with a menu button. The row props come from the list and end up on the
 * picture button, where the list's shared handlers look for them. The file's flags and a running
 * transfer are told twice: in full in the button's spoken label, and cut down to a single state at
 * the foot of the picture.
 */
import { memo } from 'react';
import type { Translator } from '../../../i18n/translator.ts';
import type { Transfer } from '../../../shared/cloud/status.ts';
import type { MediaItem } from '../../../shared/library/media.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { FileName } from '../../kit/media/FileName.tsx';
import { FilePicture } from '../../kit/media/FilePicture.tsx';
import { libraryBaseUrl, useWaveform } from '../../kit/media/mediaFacts.ts';
import { Waveform } from '../../kit/media/Waveform.tsx';
import { MenuButton } from '../../kit/menus/MenuButton.tsx';
import { KIND_WORDS } from '../../kit/names.ts';
import { formatDuration } from '../../kit/times.ts';
import { actionsName } from '../rowWords.ts';
import styles from './MediaTile.module.css';
import type { ResourceRow } from './ResourceList.tsx';
import { RESOURCE_KEYS, type Resource } from './resourceProps.ts';
import { transferText } from './transferText.ts';

export interface MediaFile extends Resource {
  file: MediaItem;
}

interface MediaTileProps extends ResourceRow<MediaFile> {
  t: Translator;
  isLogo: boolean;
  /**
   * Undefined leaves the status to the flags of the file itself.
   */
  transfer: Transfer | undefined;
}

/**
 * `memo` compares the props one by one by identity, so a tile is skipped only while `resource`,
 * `transfer`, `t` and the row props stay the same objects.
 */
export const MediaTile = memo(function MediaTile(props: MediaTileProps) {
  // What is left in `item` is spread on the picture button, among it the `data-roving` index by
  // which `resourceProps` finds the resource of an event. A prop added to `MediaTileProps` has to
  // be taken out here, or it lands on the DOM button.
  const { t, resource, chosen, menuFor, isLogo, transfer, ...item } = props;
  const { id, kind, fileName, durationMs, missing, unshowable } = resource.file;
  const length = formatDuration(durationMs);
  const status = statusOf(props);
  // Falsy entries are filtered out before the join, so a chosen logo without a length reads as
  // name, kind, logo, selected. Being missing silences being unshowable, but a transfer is told in
  // addition to either.
  const words = [
    fileName,
    t(KIND_WORDS[kind]),
    length,
    isLogo && t('mediaPane.theLogo'),
    missing && t(resource.file.downloading ? 'mediaPane.downloadingState' : 'mediaPane.missingState'),
    !missing && unshowable && t('mediaPane.unshowableState'),
    transfer && transferText(transfer, t),
    chosen > 0 && t('workspace.stateSelected'),
  ];

  return (
    <li className={styles.tile} data-state={chosen ? 'chosen' : undefined}>
      <button
        type="button"
        className={`picture ${styles.picture}`}
        aria-label={words.filter(Boolean).join(', ')}
        aria-keyshortcuts={RESOURCE_KEYS}
        data-i18n-skip
        {...item}
      >
        <FilePicture file={resource.file} />
        {isLogo && <span className={`badge ${styles.logo}`}>{t('mediaPane.logo')}</span>}
        {chosen > 0 && (
          <span className={styles.check}>
            <Icon name="check" />
          </span>
        )}
        <span className={styles.foot}>
          {length && <span>{length}</span>}
          {status && (
            <span className={styles.status} data-failed={status.failed} title={status.why}>
              {status.text}
            </span>
          )}
        </span>
      </button>
      {kind !== 'image' && <ClipWave t={t} mediaId={missing ? null : id} />}
      <div className={styles.name}>
        <span className="cut" title={fileName} data-i18n-skip>
          <FileName name={fileName} />
        </span>
        <MenuButton label={actionsName(t, fileName, chosen)} entries={() => menuFor(resource)} tabIndex={item.tabIndex} />
      </div>
    </li>
  );
});

/** What keeps the file from being shown, or is happening to it. */
function statusOf({ t, transfer, resource }: MediaTileProps): { text: string; failed: boolean; why?: string | undefined } | null {
  // A transfer goes before the file's own flags: while one is given, a missing file shows the text
  // of the transfer. `why` takes no null, hence the `undefined`.
  if (transfer) return { text: transferText(transfer, t), failed: transfer.state === 'failed', why: transfer.reason ?? undefined };
  const { missing, downloading, unshowable } = resource.file;
  if (!missing) return unshowable ? { text: t('mediaPane.unshowable'), failed: true } : null;
  // A missing file that is on its way is not marked as failed.
  return downloading ? { text: t('mediaPane.downloading'), failed: false } : { text: t('mediaPane.fileMissing'), failed: true };
}

/** Null for a file that is not there, of which nothing can be told. */
function ClipWave({ t, mediaId }: { t: Translator; mediaId: string | null }) {
  // The hook has to run on every render, so a missing file is expressed as a null argument and not
  // by an early return.
  const bars = useWaveform(mediaId && libraryBaseUrl(mediaId));
  return (
    <div title={t(bars === null ? 'mediaPane.noSound' : 'mediaPane.waveform')}>
      <Waveform bars={bars} />
    </div>
  );
}
