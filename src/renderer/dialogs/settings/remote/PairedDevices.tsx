/*
 * Lists the devices paired for remote control, with when each was paired and last seen, and lets
 * the operator remove them. Removing only asks the app to do it; the row goes once the studio
 * state no longer holds that client.
 */
import { act, useStudio } from '../../../kit/studio.ts';
import { useNow } from '../../../kit/useNow.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { ago } from './ago.ts';
import styles from './RemoteTab.module.css';

export function PairedDevices() {
  const t = useT();
  // One time serves all rows, so their ages are measured from the same moment.
  const now = useNow();
  const clients = useStudio(({ state }) => state?.remote.clients) ?? [];
  // This count comes from the state and not from the list, since a paired device need not be
  // connected. At 0 the heading shows no count.
  const connected = useStudio(({ state }) => state?.remote.connected) ?? 0;
  return (
    <Section
      name={t('remotePanel.paired')}
      title={t('remotePanel.paired')}
      action={connected > 0 && <span className="hint">{t('remotePanel.connected', { count: connected })}</span>}
    >
      {clients.length === 0 && <p>{t('remotePanel.noneYet')}</p>}
      {clients.length > 0 && (
        <ul className={styles.devices} aria-label={t('remotePanel.devices')}>
          {clients.map(({ id, name, pairedAt, lastSeenAt }) => (
            <li key={id}>
              <span className={styles.device} data-i18n-skip>
                {name}
              </span>
              <span className="hint">{t('remotePanel.pairedSeen', { paired: ago(t, pairedAt, now), seen: ago(t, lastSeenAt, now) })}</span>
              <button type="button" className="button small" onClick={() => act(() => orv.remote.removeClient(id))}>
                {t('remotePanel.remove')}
              </button>
            </li>
          ))}
        </ul>
      )}
    </Section>
  );
}
