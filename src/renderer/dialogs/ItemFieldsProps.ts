import type { ItemType, ServiceItem } from '../../shared/library/serviceItems.ts';

/** An item, of a certain type where that is named, and what becomes of it. */
export interface ItemFieldsProps<Type extends ItemType = ItemType> {
  item: Extract<ServiceItem, { type: Type }>;
  onChange: (item: ServiceItem) => void;
}
