/*
 * Lets one media item of a service depart from the settings of its file. Both choices go through
 * `override`, which builds a new overrides object and hands the whole item up by onChange; nothing
 * is kept here.
 */
import { cleanMediaOverrides } from '../../shared/library/media.ts';
import { useT } from '../shell/useT.ts';
import { Choice } from './Choice.tsx';
import type { ItemFieldsProps } from './ItemFields.tsx';
import { Labelled } from './Labelled.tsx';

/** What this service does otherwise than the file is set up. */
export function MediaFields({ item, hasPicture, onChange }: ItemFieldsProps<'media'> & { hasPicture: boolean }) {
  const t = useT();
  // A missing override reads as empty, which is the value of the "as set up" choice.
  const { playMode = '', fit = '' } = item.overrides;
  const asSetUp = ['', t('item.asSetUp')] as const;
  const override = (changes: { playMode: string } | { fit: string }) => {
    // Choosing "as set up" removes the entry instead of storing an empty one: with loop and cover
    // set, an empty fit leaves just the play mode.
    const set = Object.entries({ ...item.overrides, ...changes }).filter(([, value]) => value !== '');
    onChange({ ...item, overrides: cleanMediaOverrides(Object.fromEntries(set)) });
  };

  return (
    <>
      <Labelled label={t('item.atEnd')}>
        <Choice
          label={t('item.playMode')}
          value={playMode}
          options={[asSetUp, ['loop', t('item.loop')], ['once', t('item.once')], ['stop', t('item.stop')]]}
          onChange={(chosen) => override({ playMode: chosen })}
        />
      </Labelled>
      {hasPicture && (
        <Labelled label={t('item.fit')}>
          <Choice
            value={fit}
            options={[asSetUp, ['contain', t('mediaDetails.fitContain')], ['cover', t('mediaDetails.fitCover')]]}
            onChange={(chosen) => override({ fit: chosen })}
          />
        </Labelled>
      )}
    </>
  );
}
