import type { PreacherVersion as NamedVersion } from '../../../shared/listening/status.ts';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';

/** The version that the preacher has named, until the operator drops it. */
export function PreacherVersion({ version: { abbreviation, available } }: { version: NamedVersion }) {
  const t = useT();
  const words = t(available ? 'suggestions.preacherVersion' : 'suggestions.preacherVersionMissing', { version: abbreviation });
  return (
    <button
      type="button"
      className="chip"
      style={{ '--tone': available ? 'var(--tone-teal)' : 'var(--tone-amber)' }}
      title={t('suggestions.preacherVersionHint')}
      onClick={() => act(() => orv.ai.forgetVersion())}
    >
      {words} ✕
    </button>
  );
}
