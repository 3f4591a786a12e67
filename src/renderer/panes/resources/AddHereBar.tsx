import { Icon } from '../../kit/look/Icon.tsx';
import { setAddTarget, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AddHereBar.module.css';

/** Says that the operator has chosen a section for what he adds next, until he ends that. */
export function AddHereBar() {
  const t = useT();
  const section = useStudio(({ state, addTarget }) => state?.service?.items.find(({ item }) => item.id === addTarget)?.title);
  if (section === undefined) return null;
  return (
    <div className={styles.bar}>
      <Icon name="plus" />
      <span className="cut" title={t('workspace.addingToHint', { section })}>
        {t('workspace.addingTo', { section })}
      </span>
      <button type="button" className="button small" onClick={() => setAddTarget(null)}>
        {t('workspace.stopAdding')}
      </button>
    </div>
  );
}
