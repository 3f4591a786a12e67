/*
 * Sets the look of the panel: its colour or gradient, opacity, corners and border. The values
 * shown come straight from the template, and each change goes through `withPanel` into the undo
 * history. Changes with a key such as 'pc' can join into one undo step, and the colour fields mark
 * that key when picking begins; the switches pass no key, so each press is a step of its own.
 */
import type { TemplatePanel } from '../../../shared/library/templates.ts';
import { ColorField } from '../../kit/fields/ColorField.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { useT } from '../../kit/useT.ts';
import { SwitchRow } from '../looks/SwitchRow.tsx';
import type { PropertiesProps } from './FieldProperties.tsx';
import { withPanel } from './templateEdits.ts';

/** The ground on which the words of the lower third stand. */
export function PanelFields({ template, edits }: PropertiesProps) {
  const t = useT();
  const { panel } = template.layout;
  // Null means there is none. Switching the gradient on starts it at the panel's colour and runs
  // to black at angle 0; switching it off drops its colours and angle, and the plain colour,
  // untouched meanwhile, counts again.
  const { gradient, border } = panel;
  // Only the top level of the panel is merged. A gradient or border is replaced whole, so the
  // callers below spread the old one around the value they change.
  const set = (changes: Partial<TemplatePanel>, key?: string) => edits.change((now) => withPanel(now, changes), key);
  const shown = <SwitchRow label={t('designer.panel')} on={panel.show} onChange={(show) => set({ show })} />;
  // The switch changes `show` alone, so a hidden panel keeps its other settings for when it comes
  // back.
  if (!panel.show) return shown;
  // Opacity is stored as a fraction and shown in percent: 0.85 appears as 85, and choosing 40
  // stores 0.4.
  return (
    <>
      {shown}
      {gradient ? (
        <ColorField
          label={t('designer.gradientFrom')}
          value={gradient.from}
          onBegin={() => edits.mark('pc')}
          onChange={(from) => set({ gradient: { ...gradient, from } }, 'pc')}
        />
      ) : (
        <ColorField
          label={t('designer.colour')}
          value={panel.color}
          onBegin={() => edits.mark('pc')}
          onChange={(color) => set({ color }, 'pc')}
        />
      )}
      <SwitchRow
        label={t('designer.gradient')}
        on={gradient !== null}
        onChange={(on) => set({ gradient: on ? { from: panel.color, to: '#000000', angle: 0 } : null })}
      />
      {gradient && (
        <>
          <ColorField
            label={t('designer.gradientTo')}
            value={gradient.to}
            onBegin={() => edits.mark('gt')}
            onChange={(to) => set({ gradient: { ...gradient, to } }, 'gt')}
          />
          <SliderField
            label={t('designer.gradientAngle')}
            value={gradient.angle}
            most={360}
            step={5}
            unit="°"
            onChange={(angle) => set({ gradient: { ...gradient, angle } }, 'ga')}
          />
        </>
      )}
      <SliderField
        label={t('designer.panelOpacity')}
        value={Math.round(panel.opacity * 100)}
        most={100}
        unit="%"
        onChange={(percent) => set({ opacity: percent / 100 }, 'po')}
      />
      <SliderField label={t('designer.corners')} value={panel.radius} most={125} unit="px" onChange={(radius) => set({ radius }, 'pr')} />
      <SwitchRow
        label={t('designer.border')}
        on={border !== null}
        onChange={(on) => set({ border: on ? { color: '#ffffff', width: 2 } : null })}
      />
      {border && (
        <>
          <ColorField
            label={t('designer.borderColour')}
            value={border.color}
            opacity
            onBegin={() => edits.mark('bc')}
            onChange={(color) => set({ border: { ...border, color } }, 'bc')}
          />
          <SliderField
            label={t('designer.borderWidth')}
            value={border.width}
            least={1}
            most={20}
            onChange={(width) => set({ border: { ...border, width } }, 'bw')}
          />
        </>
      )}
    </>
  );
}
