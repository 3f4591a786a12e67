/*
 * Draws the fields for what the audience gets on one output: layers, captions, theme, channel and
 * background. The present values come from the output passed in, while the themes and channels to
 * choose from come from the studio state. Every choice made here calls change with just the field
 * concerned, and the layer and background fields are handed the same function.
 */
import { Check } from '../../../kit/fields/Check.tsx';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { BackgroundChoice } from './BackgroundChoice.tsx';
import { LayerFields } from './LayerFields.tsx';
import type { OutputFieldProps } from './OutputFieldProps.ts';
import styles from './OutputRow.module.css';

/** What the audience sees on the output. */
export function AudienceFields({ output, change }: OutputFieldProps) {
  const t = useT();
  // Both lists are empty until the state arrives; the choice of theme then has only the option for
  // null.
  const themes = useStudio(({ state }) => state?.themes) ?? [];
  const channels = useStudio(({ state }) => state?.channels) ?? [];
  // Null is a real value for both themeId and channel: each item's own theme, and the main show.
  const { name, captions, themeId, channel } = output;
  // The fragment adds no element, so labels and fields become direct children of the caller's
  // layout. The channel field is left out when there are no channels, unless the output still
  // names one: with an empty list and a channel set it is drawn, so that the operator can go back
  // to the main show.
  return (
    <>
      <span>{t('outputs.layers')}</span>
      <LayerFields output={output} change={change} />
      <span>{t('outputs.captions')}</span>
      <Check aria-label={t('outputs.captionsOn', { name })} checked={captions} onChange={(checked) => change({ captions: checked })}>
        <span className={styles.quiet}>{t('outputs.captionsHint')}</span>
      </Check>
      <span>{t('outputs.theme')}</span>
      <Choice
        label={t('outputs.themeOverride')}
        value={themeId}
        options={[
          { value: null, text: t('outputs.themeEachItem') },
          ...themes.map((theme) => ({ value: theme.id, text: t('outputs.themeAlways', { name: theme.name }) })),
        ]}
        onChoose={(value) => change({ themeId: value })}
      />
      {(channels.length > 0 || channel !== null) && (
        <>
          <span>{t('outputs.shows')}</span>
          <Choice
            label={t('outputs.showsOverride')}
            hint={t('outputs.showsHint')}
            value={channel}
            options={[
              { value: null, text: t('outputs.showsMain') },
              ...channels.map(({ id, name }) => ({ value: id, text: name, named: true })),
            ]}
            onChoose={(value) => change({ channel: value })}
          />
        </>
      )}
      <span>{t('outputs.background')}</span>
      <BackgroundChoice output={output} change={change} />
    </>
  );
}
