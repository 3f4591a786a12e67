import { cleanMediaOverrides, type MediaSettings } from '../../shared/library/media.ts';
import { Choice } from '../kit/fields/Choice.tsx';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { useT } from '../kit/useT.ts';
import type { ItemFieldsProps } from './ItemFieldsProps.ts';

type MediaFieldProps = ItemFieldsProps<'media'>;

/** What happens at the end of a file, in this service only. */
export function PlayModeField({ item, onChange }: MediaFieldProps) {
  const t = useT();
  return (
    <Labelled label={t('item.atEnd')}>
      <Choice
        label={t('item.playMode')}
        value={item.overrides.playMode}
        options={[
          { value: undefined, text: t('item.asSetUp') },
          { value: 'loop', text: t('item.loop') },
          { value: 'once', text: t('item.once') },
          { value: 'stop', text: t('item.stop') },
        ]}
        onChoose={(playMode) => onChange(overridden(item, { playMode }))}
      />
    </Labelled>
  );
}

/** How a picture or a film fills the screen, in this service only. */
export function ItemFit({ item, onChange }: MediaFieldProps) {
  const t = useT();
  return (
    <Labelled label={t('item.fit')}>
      <Choice
        value={item.overrides.fit}
        options={[
          { value: undefined, text: t('item.asSetUp') },
          { value: 'contain', text: t('mediaDetails.fitContain') },
          { value: 'cover', text: t('mediaDetails.fitCover') },
        ]}
        onChoose={(fit) => onChange(overridden(item, { fit }))}
      />
    </Labelled>
  );
}

/** What is undefined stays as the file is set up. */
const overridden = (item: MediaFieldProps['item'], choice: { [Name in keyof MediaSettings]?: MediaSettings[Name] | undefined }) => ({
  ...item,
  overrides: cleanMediaOverrides({ ...item.overrides, ...choice }),
});
