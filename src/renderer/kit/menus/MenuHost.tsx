import { createPortal } from 'react-dom';
import { MenuPanel } from './MenuPanel.tsx';
import { useMenuStore } from './menu.ts';

/** The open menu. A new one starts at its top, so each is drawn anew. */
export function MenuHost() {
  const menu = useMenuStore((store) => store.menu);
  if (!menu) return null;
  // While a dialog is open, nothing outside of it can be pressed.
  return createPortal(<MenuPanel key={menu.id} menu={menu} />, menu.opener?.closest('dialog') ?? document.body);
}
