/*
 * Shows the switch for remote control and, while it is on, what a phone or control app needs to
 * connect. Each part takes its own piece of the studio's state through `useStudio` and keeps none
 * itself. Changes go out through `act`, so the panel shows a new value only once the state brings
 * it.
 */
import { Check } from '../../../kit/fields/Check.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { PortField } from './PortField.tsx';
import styles from './RemoteTab.module.css';

export function RemoteSection() {
  const t = useT();
  // Until the state is there this counts as off, so the parts below are not drawn without it.
  const enabled = useStudio(({ state }) => state?.settings['remote.enabled']) ?? false;
  return (
    <Section
      name={t('remotePanel.remoteControl')}
      title={t('remotePanel.heading')}
      hint={t('remotePanel.intro')}
      action={
        <Check
          className="push"
          aria-label={t('remotePanel.remoteOn')}
          checked={enabled}
          onChange={(on) => act(() => orv.settings.set('remote.enabled', on))}
        >
          {t('remotePanel.on')}
        </Check>
      }
    >
      {enabled && (
        <div className={styles.access}>
          <Code />
          <div className={styles.ways}>
            <Addresses />
            <dl>
              <Pin />
              <Ports />
            </dl>
            <Cast />
          </div>
        </div>
      )}
    </Section>
  );
}

/** Phones read the first address with their camera. */
function Code() {
  const t = useT();
  const running = useStudio(({ state }) => state?.remote.running);
  const qrSvg = useStudio(({ state }) => state?.remote.qrSvg);
  // Asked before the picture, so that a code still in the state is not shown while nothing runs.
  // The returns stand below both hooks because React needs the same hooks on every render.
  if (!running) return <div className={styles.noCode}>{t('remotePanel.notRunning')}</div>;
  if (!qrSvg) return <div className={styles.code}>…</div>;
  // The SVG is escaped because a bare `#` in it, as in a colour, would end the data address there.
  return <img className={styles.code} src={`data:image/svg+xml,${encodeURIComponent(qrSvg)}`} alt={t('remotePanel.qrCode')} />;
}

function Addresses() {
  const t = useT();
  const error = useStudio(({ state }) => state?.remote.error);
  // The dots appear for an empty list as well as for a missing one. Of three addresses the first
  // is shown large and the other two go into the hint.
  const [first = '…', ...others] = useStudio(({ state }) => state?.remote.addresses) ?? [];
  // A problem takes the place of all addresses.
  if (error) return <p className="trouble">{t('remotePanel.errorPort', { error })}</p>;
  return (
    <div>
      <p>{t('remotePanel.scan')}</p>
      <p className={styles.address} data-i18n-skip>
        {first}
      </p>
      {others.length > 0 && (
        <p className="hint">
          {t('remotePanel.also')} <span data-i18n-skip>{others.join('  ')}</span>
        </p>
      )}
    </div>
  );
}

function Pin() {
  const t = useT();
  const pin = useStudio(({ state }) => state?.settings['remote.pin']);
  return (
    <>
      <dt data-i18n-skip>PIN</dt>
      <dd>
        <span className={styles.pin}>{pin}</span>
        <button type="button" className="button small" onClick={() => act(() => orv.remote.newPin())}>
          {t('remotePanel.newPin')}
        </button>
      </dd>
    </>
  );
}

function Ports() {
  const t = useT();
  // The other two ports are counted from this one: 8000 shows 8001 for `https` and 8002 for `tcp`.
  // Without a state it is 0.
  const port = useStudio(({ state }) => state?.settings['remote.port']) ?? 0;
  return (
    <>
      <dt>{t('remotePanel.port')}</dt>
      <dd>
        <PortField port={port} />
        <span className="hint">{t('remotePanel.otherPorts', { https: String(port + 1), tcp: String(port + 2) })}</span>
      </dd>
    </>
  );
}

function Cast() {
  const t = useT();
  const castUrl = useStudio(({ state }) => state?.remote.castUrl);
  // Without an address the whole line goes, label included.
  if (!castUrl) return null;
  return (
    <p>
      {t('remotePanel.cast')}{' '}
      <span className={styles.address} data-i18n-skip>
        {castUrl}
      </span>
    </p>
  );
}
