/*
 * Shows one speech model with its size, where it is, and the buttons that fit its state: download,
 * cancel or remove. What is shown is worked out from the status that comes in, and the buttons
 * only send a request, so the row changes when a new status arrives. The helpers at the end pick
 * the words for the button and for the progress of a download.
 */
import type { Translator } from '../../../../i18n/translator.ts';
import { formatBytes } from '../../../../shared/library/formatBytes.ts';
import type { ModelDownloadState, SpeechModelStatus } from '../../../../shared/listening/speechModels.ts';
import { ask } from '../../../kit/modals/questions.ts';
import { act } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { isRunning, MODEL_NAMES, progressText, shareOf } from '../../../live/listening/modelWords.ts';
import styles from './AiPanel.module.css';

const HINTS = { fast: 'speechModels.fastHint', accurate: 'speechModels.accurateHint' } as const;
/**
 * A model that is nowhere has null as its place and is looked up as 'missing'.
 */
const PLACES = { bundled: 'speechModels.bundled', downloaded: 'speechModels.downloaded', missing: 'speechModels.missing' } as const;

/**
 * Stages that aren't listed get the ordinary ink colour.
 */
const TONES: Partial<Record<ModelDownloadState['stage'], string>> = { error: 'var(--error)', paused: 'var(--warning)' };

/** A speech model, and the download that brings it here. */
export function ModelRow({ model }: { model: SpeechModelStatus }) {
  const t = useT();
  const { kind, size, where, download } = model;
  const name = t(MODEL_NAMES[kind]);
  const running = isRunning(model);
  // Counts as 0 when there is no download. On an error it also decides whether the progress bar is
  // shown, since with 0 there would be nothing to see.
  const begun = download?.done ?? 0;
  // A partial download can be removed too: one paused at 40 of 100 MB qualifies, one that failed
  // at 0 doesn't. A bundled model never qualifies, nor one whose download is running.
  const removable = !running && (where === 'downloaded' || (where === null && begun > 0));

  // The question names the space in use: the full size of a downloaded model, or just the part
  // that has arrived, 40 MB in a download paused at 40 of 100. Nothing is removed unless the
  // operator agrees.
  async function remove() {
    const taken = where === 'downloaded' ? size : begun;
    if (await ask(t('speechModels.removeConfirm', { name, size: formatBytes(taken, t) }))) await act(() => orv.ai.removeModel(kind));
  }
  return (
    <li className={styles.model}>
      <div>
        <b>{name}</b>
        <p className="hint">
          {t(HINTS[kind])} {t(PLACES[where ?? 'missing'], { size: formatBytes(size, t) })}
        </p>
      </div>
      <div className={styles.buttons}>
        {where === null && !running && (
          <button
            type="button"
            className="button"
            aria-label={t('speechModels.downloadLabel', { name })}
            onClick={() => act(() => orv.ai.downloadModel(kind))}
          >
            {t(downloadWord(download))}
          </button>
        )}
        {download?.stage === 'downloading' && (
          <button
            type="button"
            className="button"
            aria-label={t('speechModels.cancelLabel', { name })}
            onClick={() => act(() => orv.ai.cancelModel(kind))}
          >
            {t('speechModels.cancel')}
          </button>
        )}
        {removable && (
          <button type="button" className="button quiet" aria-label={t('speechModels.removeLabel', { name })} onClick={remove}>
            {t('speechModels.remove')}
          </button>
        )}
      </div>
      {where === null && download && (
        <div className={styles.download} style={{ '--tone': TONES[download.stage] ?? 'var(--ink)' }}>
          {(download.stage !== 'error' || begun > 0) && <i className="progress" style={{ '--to': shareOf(download) }} />}
          <p>{stageText(download, t)}</p>
        </div>
      )}
    </li>
  );
}

/**
 * Gives the key of the text, not the text. Retry, resume and download all lead to the same call;
 * only the word on the button differs.
 */
function downloadWord(download: ModelDownloadState | null) {
  if (download?.stage === 'error') return 'speechModels.retry';
  return download?.stage === 'paused' ? 'speechModels.resume' : 'speechModels.download';
}

/**
 * There is no default case, so a new stage makes the compiler complain about a missing return
 * here. The message of an error is shown as it comes, without translation.
 */
function stageText(download: ModelDownloadState, t: Translator): string {
  switch (download.stage) {
    case 'verifying':
      return t('speechModels.verifying');
    case 'paused':
      return t('speechModels.paused', { done: formatBytes(download.done, t), total: formatBytes(download.total, t) });
    case 'error':
      return download.message;
    case 'downloading':
      return progressText(download, t);
  }
}
