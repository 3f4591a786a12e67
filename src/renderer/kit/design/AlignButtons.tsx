/*
 * Draws a row of six buttons that align the chosen thing on the slide. They move nothing
 * themselves: a press reports its alignment to onAlign, and the caller does the placing.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { Alignment } from '../../../shared/outputs/placePicture.ts';
import { ToolButton } from '../ToolButton.tsx';
import { useT } from '../useT.ts';

/**
 * The order here is that of the buttons. The signs are decoration; the translated label gives each
 * button its name.
 */
const ALIGNS: readonly { to: Alignment; sign: string; label: PlainKey }[] = [
  { to: 'left', sign: '⇤', label: 'pictureEditor.alignLeft' },
  { to: 'hcenter', sign: '↔', label: 'pictureEditor.centreH' },
  { to: 'right', sign: '⇥', label: 'pictureEditor.alignRight' },
  { to: 'top', sign: '⤒', label: 'pictureEditor.alignTop' },
  { to: 'vcenter', sign: '↕', label: 'pictureEditor.centreV' },
  { to: 'bottom', sign: '⤓', label: 'pictureEditor.alignBottom' },
];

/** Where the chosen picture or element is put on the slide. */
export function AlignButtons({ disabled, onAlign }: { disabled: boolean; onAlign: (to: Alignment) => void }) {
  const t = useT();
  return ALIGNS.map(({ to, sign, label }) => (
    <ToolButton key={to} name={t(label)} disabled={disabled} onClick={() => onAlign(to)}>
      {sign}
    </ToolButton>
  ));
}
