/*
 * Puts the service pane together and owns what its parts share. The selection and the right to
 * change the order are made once here and handed down, so that header, campus bar and list work
 * from the same ones.
 */
import { useMemo } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { useSelection } from '../../kit/lists/useSelection.ts';
import { Pane } from '../../kit/Pane.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { CampusBar } from './CampusBar.tsx';
import { ServiceHeader } from './ServiceHeader.tsx';
import { ServiceList } from './ServiceList.tsx';
import { useOrderRight } from './useOrderRight.ts';

/**
 * One lasting array for when no service is open. A fresh `[]` with each render would make `order`,
 * and what the list memoizes by `items`, be worked out again every time.
 */
const NONE: readonly ItemDescription[] = [];

/** The open service: its rows in their order, and all that is done to them. */
export function ServicePane() {
  const t = useT();
  const items = useStudio(({ state }) => state?.service?.items) ?? NONE;
  const order = useMemo(() => items.map(({ item }) => item.id), [items]);
  const selection = useSelection(order);
  const right = useOrderRight();

  return (
    <Pane label={t('servicePane.label')}>
      <ServiceHeader items={items} selection={selection} right={right} />
      <CampusBar holder={right.holder} />
      <ServiceList items={items} selection={selection} right={right} />
    </Pane>
  );
}
