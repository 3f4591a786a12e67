/*
 * Lists the items of the open service, or says that there is none or that it is empty. `memo`
 * compares props by identity, so `state` and `remote` must stay the same objects between states.
 * Rows are keyed by item id, so an unfolded one stays open when the order changes.
 */
import { memo } from 'react';
import type { ApiState } from '../../shared/remote/apiState.ts';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import { ServiceItemRow } from './ServiceItemRow.tsx';

/** Drawn for a new state only, not at each second of the clock. */
export const ServiceList = memo(function ServiceList({ state, remote }: { state: ApiState; remote: Remote }) {
  const t = useT();
  const { service } = state;
  return (
    <section className="card" aria-label={t('control.service')}>
      {service ? (
        <>
          <h2>{service.title}</h2>
          {service.items.length === 0 && <p className="quiet">{t('control.noItems')}</p>}
          <ul>
            {service.items.map((item) => (
              <ServiceItemRow key={item.id} item={item} state={state} remote={remote} />
            ))}
          </ul>
        </>
      ) : (
        <p className="quiet">{t('control.noService')}</p>
      )}
    </section>
  );
});
