import type { Translator } from '../../i18n/translator.ts';
import { type DialogRequest, isBuilt } from './dialogRequest.ts';
import { open } from './studio.ts';

/** For a button that opens a dialog. `title` is its tooltip; where there is no such dialog yet, the tooltip says that. */
export const openingButton = (t: Translator, request: DialogRequest, title?: string) =>
  isBuilt(request) ? { title, onClick: () => open(request) } : { title: t('workspace.notBuilt'), disabled: true };

/** The same for a row of a menu. */
export const openingEntry = (t: Translator, request: DialogRequest) =>
  isBuilt(request) ? { onSelect: () => open(request) } : { why: t('workspace.notBuilt'), disabled: true, onSelect: () => {} };
