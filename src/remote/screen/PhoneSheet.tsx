/*
 * Shows this phone's name and the computer's address in a sheet, with the language picker and the
 * button that forgets the pairing. The address is `location.host` because requests go to the host
 * that served the page. Closing and forgetting are left to the caller.
 */
import { Sheet } from '../kit/Sheet.tsx';
import { LanguagePicker } from '../texts/LanguagePicker.tsx';
import { useT } from '../texts/remoteT.ts';
import styles from './PhoneSheet.module.css';

export function PhoneSheet({ deviceName, onClose, onForget }: { deviceName: string; onClose(): void; onForget(): void }) {
  const t = useT();
  return (
    <Sheet title={t('phone.title')} onClose={onClose}>
      <dl className={styles.facts}>
        <dt>{t('phone.name')}</dt>
        <dd>{deviceName}</dd>
        <dt>{t('phone.computer')}</dt>
        <dd className={styles.address}>{location.host}</dd>
      </dl>
      <LanguagePicker variant="row" />
      <div className={styles.forget}>
        <p className="quiet">{t('phone.forgetHint')}</p>
        <button type="button" className="button" onClick={onForget}>
          {t('phone.forget')}
        </button>
      </div>
    </Sheet>
  );
}
