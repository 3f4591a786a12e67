/*
 * Tells which device plays the schedules and lets the operator hand that over to this computer or
 * to one of the players that are listed. Taking over from a known device is asked about first, and
 * success is reported only after the call went through. The choices appear only while this
 * computer isn't the device itself.
 */
import type { StateSnapshot } from '../../../bridge/state.ts';
import { isPlayerDevice } from '../../../shared/show/automation.ts';
import { ask } from '../../kit/modals/questions.ts';
import { useCan } from '../../kit/rights.ts';
import { actOk, notify } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AutomationTab.module.css';

/** Which computer or web player plays the schedules, and who else could. */
export function AutomationDevice({ automation }: Pick<StateSnapshot, 'automation'>) {
  const t = useT();
  // Holds whether it is allowed and, for the button's title, why not.
  const mayChange = useCan('library.edit', 'setting');
  const { isDevice, device, deviceOnline, players } = automation;
  // The players are plain names, so the present device is left out by its name; with players A and
  // B and device A, only B is offered.
  const others = players.filter((name) => name !== device?.name);
  // Compared with false on purpose: deviceOnline may be null, and then the device is neither
  // called away nor given an online or offline text.
  const isAway = !isDevice && deviceOnline === false;
  const who = device ? t('automation.deviceOther', device) : t('automation.deviceNone');

  async function becomeDevice() {
    // Nobody has to be asked when there is no device yet, as nothing is taken from anyone.
    if (device && !(await ask(t('automation.becomeDeviceConfirm', device)))) return;
    if (await actOk(() => orv.automation.becomeDevice())) notify(t('automation.becameDevice'));
  }
  async function choosePlayer(name: string) {
    // The question names both, the player to come and the device that would lose the schedules.
    if (device && !(await ask(t('automation.choosePlayerConfirm', { name, current: device.name })))) return;
    if (await actOk(() => orv.automation.chooseDevice(name))) notify(t('automation.chosePlayer', { name }));
  }

  return (
    <section className={styles.device} data-device={isDevice ? 'here' : isAway ? 'away' : 'other'}>
      <p className={styles.line}>
        <span className="dot" />
        <strong>{isDevice ? t('automation.deviceThis') : who}</strong>
        {!isDevice && device && deviceOnline !== null && (
          <span className={styles.online}>{t(deviceOnline ? 'automation.deviceOnline' : 'automation.deviceOffline')}</span>
        )}
      </p>
      <p className="hint">{t(isPlayerDevice(device) ? 'automation.playerIsDevice' : 'automation.needsLaptop')}</p>
      {!isDevice && (
        <button type="button" className="button small" disabled={!mayChange.ok} title={mayChange.why} onClick={becomeDevice}>
          {t('automation.becomeDevice')}
        </button>
      )}
      {!isDevice && others.length > 0 && (
        <>
          <h3>{t('automation.playersOnline')}</h3>
          <ul aria-label={t('automation.playersOnline')}>
            {others.map((name) => (
              <li key={name} className={styles.line}>
                <span className={`dot ${styles.present}`} />
                <span className={styles.text} data-i18n-skip>
                  {name}
                </span>
                <button type="button" className="button small" onClick={() => choosePlayer(name)}>
                  {t('automation.choosePlayer')}
                </button>
              </li>
            ))}
          </ul>
        </>
      )}
    </section>
  );
}
