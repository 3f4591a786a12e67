/*
 * Gathers the settings that concern the band as a whole, from its box and panel to its picture,
 * motions and hold time. Each control shows a value of the template and answers with a function
 * that makes a new template from the present one, so an edit builds on the latest state and not on
 * the one last rendered. The box, the padding and the seconds pass a key so that quick changes
 * join into one undo step; the placement buttons, the picture and the motions pass none.
 */
import { EXITS, MOTIONS } from '../../kit/design/templateNames.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { SliderField } from '../../kit/fields/SliderField.tsx';
import { usePresentFiles } from '../../kit/media/usePresentFiles.ts';
import { useT } from '../../kit/useT.ts';
import { FileChoice } from '../looks/FileChoice.tsx';
import { withPicture } from '../looks/withPicture.ts';
import { BoxFields } from './BoxFields.tsx';
import type { PropertiesProps } from './FieldProperties.tsx';
import { PLACES } from './lowerThird.ts';
import { MotionFields } from './MotionFields.tsx';
import { NumberBox } from './NumberBox.tsx';
import { PanelFields } from './PanelFields.tsx';
import { placed, withLayout } from './templateEdits.ts';

/**
 * Seconds filled in when hiding is switched on. Switching it off stores null, so an earlier value
 * is not remembered: 25, then off, then on again gives 10.
 */
const USUAL_HOLD_S = 10;

/** What can be set of the lower third as a whole. */
export function PanelProperties({ template, edits }: PropertiesProps) {
  const t = useT();
  // A template may have no graphic, hence the optional reads of its `mediaId`; the file chooser is
  // then given null.
  const { graphic, layout } = template;
  // A `holdSec` of null leaves the tick off and hides the number box; otherwise that box keeps it
  // between 1 and 3600. Entrance and exit have the same shape but are offered different lists of
  // types.
  const { box, padding, entrance, exit, holdSec } = layout;
  const pictures = usePresentFiles('image', [graphic?.mediaId]);
  // The placement buttons work from the box in `now`, so they move it from its present state and
  // keep its size.
  return (
    <>
      <h3>{t('designer.lowerThird')}</h3>
      <BoxFields
        name={t('designer.lowerThird')}
        box={box}
        onChange={(next) => edits.change((now) => withLayout(now, { box: next }), 'box')}
      />
      <FieldRow label={t('designer.placement')}>
        {PLACES.map((place) => (
          <button
            key={place.label}
            type="button"
            className="button small"
            onClick={() => edits.change((now) => withLayout(now, { box: placed(now.layout.box, place) }))}
          >
            {t(place.label)}
          </button>
        ))}
      </FieldRow>
      <SliderField
        label={t('designer.padding')}
        value={padding}
        most={120}
        unit="px"
        onChange={(next) => edits.change((now) => withLayout(now, { padding: next }), 'padding')}
      />
      <PanelFields template={template} edits={edits} />

      <h3>{t('designer.picture')}</h3>
      <p className="hint">{t('designer.pictureHint')}</p>
      <FileChoice
        label={t('designer.picture')}
        files={pictures}
        none={t('designer.pictureNone')}
        chosen={graphic?.mediaId ?? null}
        onChoose={(file) => edits.change((now) => withPicture(now, file?.id ?? null))}
      />

      <h3>{t('designer.motion')}</h3>
      <MotionFields
        label={t('designer.entrance')}
        motion={entrance}
        types={MOTIONS}
        onChange={(next) => edits.change((now) => withLayout(now, { entrance: next }))}
      />
      <MotionFields
        label={t('designer.exit')}
        motion={exit}
        types={EXITS}
        onChange={(next) => edits.change((now) => withLayout(now, { exit: next }))}
      />
      <FieldRow label={t('designer.duration')}>
        <Check checked={holdSec !== null} onChange={(on) => edits.change((now) => withLayout(now, { holdSec: on ? USUAL_HOLD_S : null }))}>
          {t('designer.hideAfter')}
        </Check>
        {holdSec !== null && (
          <NumberBox
            label={t('designer.seconds')}
            value={holdSec}
            least={1}
            most={3600}
            unit={t('designer.secondsUnit')}
            onChange={(next) => edits.change((now) => withLayout(now, { holdSec: next }), 'hold')}
          />
        )}
      </FieldRow>
    </>
  );
}
