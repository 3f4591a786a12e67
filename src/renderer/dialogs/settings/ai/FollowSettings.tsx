/*
 * Sets up following the singers: whether it is on, which microphone hears them, and where the
 * songs are looked for. The switch and the microphone are given just the key of their setting and
 * do the reading and writing themselves, while the source of the songs is read and stored here.
 */
import type { Settings } from '../../../../shared/library/settings.ts';
import { Choice } from '../../../kit/fields/Choice.tsx';
import { FieldRow } from '../../../kit/fields/FieldRow.tsx';
import { act, useStudio } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { Section } from '../Section.tsx';
import { MicrophoneChoice } from './MicrophoneChoice.tsx';
import { SettingCheck } from './SettingCheck.tsx';

/**
 * The satisfies clause refuses a value that the setting doesn't know, but doesn't notice one that
 * is left out.
 */
const SONGS = [
  { value: 'service', text: 'ai.songsFromService' },
  { value: 'library', text: 'ai.songsFromLibrary' },
  { value: 'off', text: 'ai.songsFromOff' },
] as const satisfies readonly { value: Settings['ai.songsFrom']; text: string }[];

/** What the singers bring to the screens. */
export function FollowSettings() {
  const t = useT();
  // The fallback only fills the field until the state is there; nothing is stored before the
  // operator chooses.
  const songsFrom = useStudio(({ state }) => state?.settings['ai.songsFrom']) ?? 'service';
  return (
    <Section title={t('ai.followSinger')} action={<span className="badge">{t('ai.experimental')}</span>}>
      <SettingCheck setting="ai.follow" title={t('ai.followLabel')} hint={t('ai.followHint')} />
      <FieldRow label={t('ai.worshipMic')}>
        <MicrophoneChoice label={t('ai.worshipMic')} setting="ai.followMicDeviceId" />
      </FieldRow>
      <FieldRow label={t('ai.songsFrom')}>
        <Choice
          label={t('ai.songsFrom')}
          value={songsFrom}
          options={SONGS.map(({ value, text }) => ({ value, text: t(text) }))}
          onChoose={(value) => act(() => orv.settings.set('ai.songsFrom', value))}
        />
      </FieldRow>
      <p className="hint">{t('ai.songsFromHint')}</p>
    </Section>
  );
}
