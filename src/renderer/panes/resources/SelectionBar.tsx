import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useT } from '../../kit/useT.ts';
import { addAllToService } from '../service/addToService.ts';
import type { ResourceRows } from './resourceProps.ts';
import styles from './SelectionBar.module.css';

/** What can be done with several chosen rows. It lies over the end of their list, so that no row moves when it comes. */
export function SelectionBar({ resources, selection }: Required<Pick<ResourceRows, 'resources' | 'selection'>>) {
  const t = useT();
  if (selection.count < 2) return null;
  const chosen = () => resources.filter(({ id }) => selection.has(id)).map(({ draft }) => draft);
  return (
    <div className={styles.bar}>
      <span title={t('workspace.selectionHint')}>{t('workspace.selected', { count: selection.count })}</span>
      <button type="button" className="button" onClick={firstClick(() => addAllToService(chosen()))}>
        <Icon name="plus" />
        {t('workspace.addSelected')}
      </button>
      <button type="button" className="button quiet" onClick={selection.clear}>
        {t('workspace.clearSelection')}
      </button>
    </div>
  );
}
