import { type ChangeEvent, type MouseEvent, useRef } from 'react';
import type { ServiceSummary } from '../../../shared/library/services.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { useCampusName } from './useCampusName.ts';

const NONE: readonly ServiceSummary[] = [];

/** The browser's list opens at the first press and would swallow the second one of a double click: it waits that long. */
const DOUBLE_CLICK_MS = 250;

interface ServicePickerProps {
  /** By a double click; null when the operator may not. */
  onRename: (() => void) | null;
}

/** Opens another service. A computer at a campus is offered the master services and its own copies of them. */
export function ServicePicker({ onRename }: ServicePickerProps) {
  const t = useT();
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  const services = useStudio(({ state }) => state?.services) ?? NONE;
  const openId = useStudio(({ state }) => state?.service?.id ?? '');
  const campusId = useStudio(({ state }) => state?.cloud.campusId ?? null);
  const campus = useCampusName();

  const masters = services.filter((service) => service.campusId === null);
  const copies = services.filter((service) => service.campusId !== null && service.campusId === campusId);
  /** The open one, when it belongs to another campus. */
  const stray = services.filter((service) => service.id === openId && service.campusId !== null && service.campusId !== campusId);

  function press(event: MouseEvent<HTMLSelectElement>) {
    if (!onRename || event.button !== 0) return;
    event.preventDefault();
    const { currentTarget: picker, detail: clicks } = event;
    picker.focus();
    clearTimeout(opening.current);
    if (clicks === 2) onRename();
    else opening.current = setTimeout(() => picker.isConnected && picker.showPicker(), DOUBLE_CLICK_MS);
  }

  function choose({ target: picker }: ChangeEvent<HTMLSelectElement>) {
    void act(() => orv.services.open(picker.value));
    // Whoever has taken one from the list means the show with the next arrow key, not the next service.
    if (opening.current !== undefined) picker.closest<HTMLElement>('[data-pane]')?.focus();
  }

  return (
    <select
      className="field quiet"
      aria-label={t('servicePane.openService')}
      value={openId}
      onChange={choose}
      onMouseDown={press}
      onBlur={() => {
        clearTimeout(opening.current);
        opening.current = undefined;
      }}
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
    <option key={id} value={id} data-i18n-skip>
      {title} ({itemCount})
    </option>
  ));

const Group = ({ label, services }: { label: string; services: readonly ServiceSummary[] }) =>
  services.length > 0 && (
    <optgroup label={label}>
      <Options services={services} />
    </optgroup>
  );
