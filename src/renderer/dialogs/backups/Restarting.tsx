import { useId } from 'react';
import { ModalFrame } from '../../kit/modals/ModalFrame.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './Restarting.module.css';

/** Stays until the program starts again with the backup, or cannot: nothing that the operator does meanwhile would last. */
export function Restarting() {
  const t = useT();
  const words = useId();
  const restoring = useStudio(({ state }) => state?.backups.running === 'restore');
  return (
    <ModalFrame role="alertdialog" aria-labelledby={words} data-stays onClose={stay}>
      <div id={words} className={`body ${styles.words}`} role="status">
        <h2>
          <span className="busy-mark" />
          {t(restoring ? 'backups.restoring' : 'backups.preparing')}
        </h2>
        <p>{t('backups.restartingHint')}</p>
      </div>
    </ModalFrame>
  );
}

function stay(): void {}
