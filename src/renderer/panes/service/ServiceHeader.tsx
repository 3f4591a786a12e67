/*
 * Renders the bar over the service's rows: the picker or the title field, who else is present, the
 * size of the selection, and buttons that concern the whole service. Creating and renaming meet in
 * one piece of state, the id of the service being renamed, which decides whether the field takes
 * the picker's place. Items, selection and the right to change the order come from the pane, so
 * the bar agrees with the list below it.
 */
import { useState } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { setFolded, useFolded } from '../../kit/foldedSections.ts';
import type { useSelection } from '../../kit/lists/useSelection.ts';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { useCan } from '../../kit/rights.ts';
import { act, notify, open, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { BASE } from './addToService.ts';
import { PresenceMarks } from './PresenceMarks.tsx';
import styles from './ServiceHeader.module.css';
import { ServicePicker } from './ServicePicker.tsx';
import { ServiceTitle } from './ServiceTitle.tsx';
import { plain, sectionIds } from './sections.ts';
import type { OrderRight } from './useOrderRight.ts';

interface ServiceHeaderProps {
  items: readonly ItemDescription[];
  selection: ReturnType<typeof useSelection>;
  right: OrderRight;
}

/** Which service is open, who else has it open, and what concerns all of it. */
export function ServiceHeader({ items, selection, right: { canChange, why } }: ServiceHeaderProps) {
  const t = useT();
  const serviceId = useStudio(({ state }) => state?.service?.id ?? null);
  // The title as of the last render. `addService` closes over it, so after its await it still
  // names the service that was open at the click.
  const before = useStudio(({ state }) => state?.service?.title);
  /** The service whose title is being typed: one that is made opens a moment later. */
  const [renamed, setRenamed] = useState<string | null>(null);
  const mayEdit = useCan('service.edit', 'service_item').ok;
  const create = useCan('service.create', 'service');

  async function addSection() {
    // The null index puts the section at the end of the service, whatever target is chosen for new
    // items. Its details open only if an id came back.
    const itemId = await act(() => orv.services.addItem({ ...BASE, type: 'header', title: t('servicePane.newSection') }, null));
    if (itemId) open({ kind: 'item', itemId });
  }

  async function addService() {
    const date = new Date().toLocaleDateString(t.locale);
    const id = await act(() => orv.services.create(t('servicePane.newServiceTitle', { date })));
    if (!id) return;
    // The field waits until the open service has this id; until then the picker stays. If a
    // different service opens instead, the ids differ and no title field appears over the wrong
    // one.
    setRenamed(id);
    // Without a service open before, there is none to name and the notice is left out.
    if (before !== undefined) notify(t('servicePane.newServiceOpen', { before }));
  }

  return (
    <header className={styles.header}>
      {serviceId !== null && renamed === serviceId ? (
        <ServiceTitle onDone={() => setRenamed(null)} />
      ) : (
        <ServicePicker onRename={serviceId !== null && mayEdit ? () => setRenamed(serviceId) : null} />
      )}
      <PresenceMarks />
      {selection.count > 1 && (
        <button type="button" className={`chip ${styles.chosen}`} title={t('workspace.clearSelection')} onClick={selection.clear}>
          {t('workspace.selected', { count: selection.count })} ×
        </button>
      )}
      <HeaderButton
        icon="edit"
        label={t('servicePane.plan')}
        title={serviceId === null ? undefined : t('servicePane.planHint')}
        disabled={serviceId === null}
        onClick={() => serviceId !== null && open({ kind: 'serviceDetails', serviceId })}
      />
      <FoldAll items={items} />
      <HeaderButton
        icon="header"
        label={t('servicePane.addSection')}
        title={why ?? t('servicePane.addSectionHint')}
        disabled={serviceId === null || !canChange}
        onClick={addSection}
      />
      <HeaderButton icon="plus" label={t('servicePane.newService')} title={create.why} disabled={!create.ok} onClick={addService} />
    </header>
  );
}

/** Folds every section, or opens them all when none is open. */
function FoldAll({ items }: Pick<ServiceHeaderProps, 'items'>) {
  const t = useT();
  const folded = useFolded();
  // Worked out from this service's rows alone, while `folded` may also hold ids from elsewhere. An
  // empty list must return early, since `every` is true for no headings and the button would offer
  // to expand nothing.
  const headings = sectionIds(plain(items));
  if (headings.length === 0) return null;
  const allFolded = headings.every((id) => folded.includes(id));
  // Unfolding takes out only the headings of this service: with headings V and W, a folded list of
  // X, V, W becomes X. If even one heading is open, the click folds them all.
  return (
    <HeaderButton
      icon={allFolded ? 'unfold' : 'fold'}
      label={t(allFolded ? 'servicePane.expandAll' : 'servicePane.collapseAll')}
      onClick={() => setFolded(allFolded ? folded.filter((id) => !headings.includes(id)) : [...folded, ...headings])}
    />
  );
}

interface HeaderButtonProps {
  icon: IconName;
  label: string;
  /** The tooltip, when it says something else than the label. */
  title?: string | undefined;
  disabled?: boolean;
  /**
   * Returns unknown so that async handlers such as `addSection` fit as well as plain ones.
   */
  onClick: () => unknown;
}

function HeaderButton({ icon, label, title, disabled, onClick }: HeaderButtonProps) {
  return (
    <ToolButton title={title} name={label} disabled={disabled} onClick={firstClick(onClick)}>
      <Icon name={icon} />
    </ToolButton>
  );
}
