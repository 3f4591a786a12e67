import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { act, sendLive } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { addToService } from '../service/addToService.ts';
import styles from './ExtrasTab.module.css';

interface ButtonsProps {
  /** Null while something is still to be typed. */
  draft: ItemDraft | null;
  /** What that is. */
  missing: string;
  /** What the notice calls it when it is in the service. */
  label: string;
  /** It can be sent to the screens from here. */
  live?: boolean;
}

export function Buttons({ draft, missing, label, live = false }: ButtonsProps) {
  const t = useT();
  const button = { type: 'button', disabled: draft === null, title: draft ? undefined : missing } as const;
  return (
    <div className={styles.buttons}>
      {live && (
        <button {...button} className={`button ${styles.first}`} onClick={() => draft && sendLive({ draft })}>
          <Icon name="play" />
          {t('extras.goLive')}
        </button>
      )}
      <button {...button} className="button" onClick={() => draft && act(() => orv.show.preview({ draft }))}>
        {t('extras.preview')}
      </button>
      <button {...button} className="button" onClick={firstClick(() => draft && addToService(draft, label))}>
        <Icon name="plus" />
        {t('common.add')}
      </button>
    </div>
  );
}
