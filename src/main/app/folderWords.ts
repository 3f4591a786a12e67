/*
 * Looks up the labels of a folder or file dialog in the operator's language, anew at each call, so
 * a caller should ask when the dialog opens.
 */
import type { FolderWords } from '../../desktop/desktop.ts';
import { mainT } from '../../i18n/said.ts';

/** For the dialogs in which the operator chooses a folder. */
export function folderWords(): FolderWords {
  const t = mainT();
  return {
    above: t('dialogsMain.folderAbove'),
    newFolder: t('dialogsMain.newFolder'),
    choose: t('dialogsMain.useFolder'),
    cancel: t('common.cancel'),
    fileName: t('dialogsMain.fileName'),
    save: t('common.save'),
    exists: t('dialogsMain.fileExists'),
    replace: t('dialogsMain.replaceFile'),
  };
}
