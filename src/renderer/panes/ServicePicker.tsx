/*
 * Offers the services in a select and opens the one that is picked; a double click on it asks for
 * renaming. The services are parted by campus into masters, copies of this campus and the open one
 * if it belongs elsewhere. With masters alone the list is plain, otherwise it has groups with
 * headings.
 */
import type { ServiceSummary } from '../../shared/library/services.ts';
import { act, useStudio } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';
import { useCampusName } from './useCampusName.ts';

const NONE: readonly ServiceSummary[] = [];

/** Opens another service. A computer at a campus is offered the master services and its own copies of them. */
export function ServicePicker({ onRename }: { onRename: () => void }) {
  const t = useT();
  const services = useStudio(({ state }) => state?.services) ?? NONE;
  const openId = useStudio(({ state }) => state?.service?.id ?? '');
  // Null when there is no campus; then copies stays empty.
  const campusId = useStudio(({ state }) => state?.cloud.campusId ?? null);
  const campus = useCampusName();

  // A service without a campus is a master.
  const masters = services.filter((service) => service.campusId === null);
  // At campus A this takes the copies of A. One of campus B is left out, unless it is open: then
  // stray has it, so that the select has an option for its value.
  const copies = services.filter((service) => service.campusId !== null && service.campusId === campusId);
  /** The open one, when it belongs to another campus. */
  const stray = services.filter((service) => service.id === openId && service.campusId !== null && service.campusId !== campusId);

  return (
    <select
      className="field quiet"
      aria-label={t('servicePane.openService')}
      value={openId}
      onChange={({ target }) => act(() => orv.services.open(target.value))}
      onDoubleClick={onRename}
    >
      {copies.length + stray.length === 0 ? (
        <Options services={masters} />
      ) : (
        <>
          <Group label={t('servicePane.masters')} services={masters} />
          <Group
            label={campus === null ? t('servicePane.thisCampusCopies') : t('servicePane.campusCopies', { campus })}
            services={copies}
          />
          <Group label={t('servicePane.anotherCampus')} services={stray} />
        </>
      )}
    </select>
  );
}

const Options = ({ services }: { services: readonly ServiceSummary[] }) =>
  services.map(({ id, title, itemCount }) => (
    <option key={id} value={id}>
      {title} ({itemCount})
    </option>
  ));

/**
 * A group without services gives false, which React leaves out together with its heading.
 */
const Group = ({ label, services }: { label: string; services: readonly ServiceSummary[] }) =>
  services.length > 0 && (
    <optgroup label={label}>
      <Options services={services} />
    </optgroup>
  );
