/*
 * Draws a button in the status bar with the stage, percentage and time left of a speech model's
 * download, and opens the AI command when pressed. All of it comes from the shared studio state,
 * so each pushed state that changes the download redraws it. A failed download turns the error
 * colour and has its message as the hint.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { ModelDownloadState } from '../../../shared/listening/speechModels.ts';
import { useStudio } from '../../kit/studio.ts';
import { parts, percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { timeLeft } from '../../live/listening/modelWords.ts';
import { runCommand } from '../runCommand.ts';

/**
 * A stage added to ModelDownloadState fails to compile here until it has words.
 */
const WORDS = {
  downloading: 'speechModels.statusDownloading',
  verifying: 'speechModels.statusVerifying',
  paused: 'speechModels.statusPaused',
  error: 'speechModels.statusFailed',
} as const satisfies Record<ModelDownloadState['stage'], string>;

/** How far the download of a speech model is; nothing when all of them are here, or none was begun. */
export function ModelStatus() {
  const t = useT();
  // Takes the first model that has no place yet but does have a download; further ones are not
  // shown.
  const download = useStudio(({ state }) => state?.ai.models.find(({ where, download }) => where === null && download)?.download);
  if (!download) return null;
  const percent = percentText(download.done, download.total, t);
  const failed = download.stage === 'error';
  return (
    <button
      type="button"
      className="cut"
      style={{ color: failed ? 'var(--error)' : undefined }}
      title={failed ? download.message : t('speechModels.statusHint', { key: COMMANDS.ai.keys[0] })}
      onClick={() => runCommand('ai')}
    >
      {parts(t(WORDS[download.stage], { percent }), timeLeft(download, t))}
    </button>
  );
}
