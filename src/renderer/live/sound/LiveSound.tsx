/*
 * Shows the mixer for what is live: a row for each source, then the program and master buses, and
 * the row of the AI's microphone. The sources come from the layers and the show's audio; mutes and
 * gains come from the mix, and measured levels from the shared store of levels. Changes go back
 * through setSource and setBus. Folded, all of it shrinks to one summary in the heading.
 */
import { programGain, type SoundMix, sourceLevel } from '../../../shared/outputs/soundMix.ts';
import type { LayerState } from '../../../shared/show/layers.ts';
import { setFolded, useFolded } from '../../kit/foldedSections.ts';
import { levelOf, useLevel, useLevels } from '../../kit/levels.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { AiMicRow } from './AiMicRow.tsx';
import { LevelBar } from './LevelBar.tsx';
import { liveSources, type SoundSource } from './liveSources.ts';
import { SoundRow } from './SoundRow.tsx';
import styles from './sound.module.css';
import { setBus, setSource, useMix } from './sound.ts';

/** Among the folded sections of services. */
const FOLD_ID = 'live-sound';

interface Heard {
  mix: SoundMix;
  sources: SoundSource[];
}

/** How loud the room hears what is live: each thing, and all of it. */
export function LiveSound({ layers }: { layers: LayerState }) {
  const t = useT();
  const mix = useMix();
  const audio = useStudio(({ show }) => show?.audio ?? null);
  const sources = liveSources(layers, audio);
  const folded = useFolded();
  // The list holds what is folded, so the section is open until its id is added. It is shared,
  // which is why a click keeps the other ids.
  const open = !folded.includes(FOLD_ID);
  return (
    <section className={styles.sound} aria-label={t('sound.liveLabel')}>
      <button
        type="button"
        className={styles.fold}
        aria-expanded={open}
        title={t(open ? 'sound.fold' : 'sound.unfold')}
        onClick={() => setFolded(open ? [...folded, FOLD_ID] : folded.filter((id) => id !== FOLD_ID))}
      >
        <Icon name={open ? 'chevronDown' : 'chevronRight'} />
        {t('sound.liveLabel')}
        {!open && <Summary mix={mix} sources={sources} />}
      </button>
      {open && sources.map((source) => <SourceRow key={source.key} source={source} mix={mix} />)}
      {open && sources.length === 0 && <p className={styles.nothing}>{t('sound.nothingPlaying')}</p>}
      {open && <BusRows mix={mix} sources={sources} />}
      {open && <AiMicRow />}
    </section>
  );
}

function Summary({ mix, sources }: Heard) {
  const t = useT();
  const level = useLiveLevel({ mix, sources });
  const { master, program } = mix;
  const count = sources.filter(({ key }) => sourceLevel(mix.sources, key).muted).length;
  // The widest mute wins: master before program, and both before the count of muted sources. With
  // none of them the chain ends in false, and the summary tells how much is playing instead.
  const muted =
    (master.muted && t('sound.allMuted')) || (program.muted && t('sound.liveMuted')) || (count > 0 && t('sound.sourcesMuted', { count }));
  const playing = sources.length > 0 ? t('sound.playing', { count: sources.length }) : t('sound.nothingPlayingShort');
  return (
    <>
      {muted ? <span className={`badge ${styles.off}`}>{muted}</span> : <span>{playing}</span>}
      {sources.length > 0 && !master.muted && !program.muted && <LevelBar name={t('sound.live')} level={level} />}
    </>
  );
}

function SourceRow({ source: { key, name }, mix }: { source: SoundSource; mix: SoundMix }) {
  const t = useT();
  // The measured level says nothing about the mix, so the row shows 0 when the program gain of
  // this source is 0.
  const level = useLevel(key);
  return (
    <SoundRow
      name={name}
      what={t(key.startsWith('input:device:') ? 'sound.cameraWhat' : 'sound.sourceWhat')}
      bus={sourceLevel(mix.sources, key)}
      level={programGain(mix, key) > 0 ? level : 0}
      onChange={(bus, when) => setSource(key, bus, when)}
    />
  );
}

function BusRows({ mix, sources }: Heard) {
  const t = useT();
  // Both buses show this one level. It leaves out sources without gain but is not scaled by the
  // faders here.
  const level = useLiveLevel({ mix, sources });
  return (
    <>
      <SoundRow
        name={t('sound.live')}
        what={t('sound.liveWhat')}
        bus={mix.program}
        level={level}
        onChange={(bus, when) => setBus('program', bus, when)}
      />
      <SoundRow
        name={t('sound.master')}
        what={t('sound.masterWhat')}
        bus={mix.master}
        level={level}
        onChange={(bus, when) => setBus('master', bus, when)}
      />
    </>
  );
}

/** Of the loudest thing that the room hears. */
function useLiveLevel({ mix, sources }: Heard): number {
  const heard = sources.filter(({ key }) => programGain(mix, key) > 0);
  // The loudest counts, not the sum: 0.2 and 0.6 heard beside a muted 0.9 give 0.6. The leading 0
  // is for an empty list, where Math.max would give minus infinity.
  return useLevels((levels) => Math.max(0, ...heard.map(({ key }) => levelOf(key, levels))));
}
