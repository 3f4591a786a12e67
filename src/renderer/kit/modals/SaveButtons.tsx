import type { ComponentProps } from 'react';
import { useT } from '../useT.ts';

interface SaveButtonsProps extends Omit<ComponentProps<'button'>, 'type'> {
  /** It is being saved. */
  busy?: boolean;
  /** What leaves the dialog when that is no "Cancel". */
  leave?: string | undefined;
  onClose: () => void;
}

/**
 * The end of a dialog's footer, after whatever else can be done there. All other props are those of the second button, which says "Save"
 * when it has no other words and sends the `form` whose id it is given.
 */
export function SaveButtons({ busy, leave, onClose, children, ...save }: SaveButtonsProps) {
  const t = useT();
  return (
    <>
      <button type="button" className="button large" onClick={onClose}>
        {leave ?? t('common.cancel')}
      </button>
      <button {...save} type={save.form ? 'submit' : 'button'} className="button large main" aria-busy={busy}>
        {children ?? t('common.save')}
      </button>
    </>
  );
}
