/*
 * Shows a named version as a chip that is itself the button to forget it; wording and colour tell
 * whether that version is available.
 */
import type { PreacherVersion as NamedVersion } from '../../../shared/listening/status.ts';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './SuggestionBar.module.css';

/** The version that the preacher has named, until the operator drops it. */
export function PreacherVersion({ version: { abbreviation, available } }: { version: NamedVersion }) {
  const t = useT();
  const words = t(available ? 'suggestions.preacherVersion' : 'suggestions.preacherVersionMissing', { version: abbreviation });
  // The full words and the bare abbreviation both stand in the button, each with its own style;
  // the label gives screen readers the full words once, without the cross.
  return (
    <button
      type="button"
      className="chip"
      aria-label={words}
      style={{ '--tone': available ? 'var(--tone-teal)' : 'var(--tone-amber)' }}
      title={t('suggestions.preacherVersionHint')}
      onClick={() => act(() => orv.ai.forgetVersion())}
    >
      <span className={styles.spare}>{words}</span>
      <span className={styles.short} data-i18n-skip>
        {abbreviation}
      </span>{' '}
      ✕
    </button>
  );
}
