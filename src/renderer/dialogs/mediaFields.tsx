import { cleanMediaOverrides, type MediaSettings } from '../../shared/library/media.ts';
import { useT } from '../shell/useT.ts';
import { Choice } from './Choice.tsx';
import type { ItemFieldsProps } from './ItemFields.tsx';
import { Labelled } from './Labelled.tsx';

type MediaFieldProps = ItemFieldsProps<'media'>;

/** What happens at the end of a file, in this service only. */
export function PlayModeField({ item, onChange }: MediaFieldProps) {
  const t = useT();
  return (
    <Labelled label={t('item.atEnd')}>
      <Choice
        label={t('item.playMode')}
        value={item.overrides.playMode ?? ''}
        options={[
          ['', t('item.asSetUp')],
          ['loop', t('item.loop')],
          ['once', t('item.once')],
          ['stop', t('item.stop')],
        ]}
        onChange={(playMode) => onChange(overridden(item, { playMode }))}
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
        value={item.overrides.fit ?? ''}
        options={[
          ['', t('item.asSetUp')],
          ['contain', t('mediaDetails.fitContain')],
          ['cover', t('mediaDetails.fitCover')],
        ]}
        onChange={(fit) => onChange(overridden(item, { fit }))}
      />
    </Labelled>
  );
}

/** An empty choice leaves the file as it is set up. */
function overridden(item: MediaFieldProps['item'], choice: Partial<Record<keyof MediaSettings, string>>): MediaFieldProps['item'] {
  const set = Object.entries({ ...item.overrides, ...choice }).filter(([, value]) => value !== '');
  return { ...item, overrides: cleanMediaOverrides(Object.fromEntries(set)) };
}
