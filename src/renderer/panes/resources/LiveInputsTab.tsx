/*
 * Lists the live pictures that can be put on a layer, cameras first and then the inputs from the
 * studio's state, and below them the sound inputs with a meter each. A source row reads from the
 * layers whether it is on air, and its buttons write to the media or the background layer. The
 * mark therefore follows the state and not the click.
 */
import type { Translator } from '../../../i18n/translator.ts';
import type { LayerId } from '../../../shared/show/layers.ts';
import type { LiveSource } from '../../../shared/video/liveSources.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { AudioMeter } from '../../live/sound/AudioMeter.tsx';
import { CameraSound } from '../../live/sound/CameraSound.tsx';
import { useCameras, useSoundInputs } from '../../live/useDevices.ts';
import styles from './LiveInputsTab.module.css';

/**
 * Typed by the kinds of source, so a new kind does not compile until it has a badge here. The word
 * is a function because it is translated only when a row is drawn; NDI reads the same in every
 * language.
 */
const BADGE: Readonly<Record<LiveSource['source'], { word: (t: Translator) => string; tone: string }>> = {
  device: { word: (t) => t('mediaPane.badgeCamera'), tone: 'var(--tone-violet)' },
  ndi: { word: () => 'NDI', tone: 'var(--tone-teal)' },
  cast: { word: (t) => t('mediaPane.badgeCast'), tone: 'var(--tone-rose)' },
};

/** Moving pictures from outside, and whether the microphones of this computer can be heard. */
export function LiveInputsTab() {
  const t = useT();
  const cameras = useCameras();
  const inputs = useStudio(({ state }) => state?.liveInputs) ?? [];
  const castUrl = useStudio(({ state }) => state?.remote.castUrl);
  // Until the studio's state has come, the list consists of the cameras alone.
  const sources = [...cameras, ...inputs];
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <section className={`scroll ${styles.inputs}`} tabIndex={0} aria-label={t('mediaPane.liveInputs')}>
      {castUrl && <p className={styles.line}>{t('mediaPane.castFrom', { url: castUrl })}</p>}
      {sources.length === 0 && <p className={styles.line}>{t('mediaPane.noSources')}</p>}
      <ul>
        {sources.map((source) => (
          <SourceRow key={`${source.source}:${source.id}`} source={source} />
        ))}
      </ul>
      <SoundInputs />
    </section>
  );
}

/**
 * The inner `source` is the kind, such as `device` or `ndi`, not the whole object. Only a `device`
 * row gets the sound controls of a camera.
 */
function SourceRow({ source: { source, id, name } }: { source: LiveSource }) {
  const t = useT();
  // Looks through all layers, of which some may hold nothing, so a source is marked whichever
  // layer shows it. Without a state there are no layers and no mark.
  const onAir = useStudio(({ state }) =>
    Object.values(state?.layers ?? {}).some((content) => content?.kind === 'live' && content.id === id),
  );
  const { word, tone } = BADGE[source];
  // Both buttons send the same content and differ only in the layer. The name travels with the id,
  // so the layer's content carries it too.
  const show = (layer: LayerId) => act(() => orv.layers.set(layer, { kind: 'live', source, id, name, fit: 'contain' }));
  return (
    <li>
      <div className="row" data-state={onAir ? 'live' : undefined}>
        <span className="badge" style={{ '--tone': tone }}>
          {word(t)}
        </span>
        <span className="what title cut" data-i18n-skip>
          {name}
        </span>
        {onAir && <span className="badge on-air">{t('mediaPane.onAir')}</span>}
        <button type="button" className="button small" onClick={() => show('media')}>
          {t('mediaPane.toMedia')}
        </button>
        <button type="button" className="button small" onClick={() => show('background')}>
          {t('mediaPane.toBackground')}
        </button>
      </div>
      {source === 'device' && <CameraSound cameraId={id} name={name} />}
    </li>
  );
}

/**
 * The heading is drawn even when there are no inputs, with a line below that says so, and it also
 * serves as the stem of names for inputs without a label.
 */
function SoundInputs() {
  const t = useT();
  const inputs = useSoundInputs();
  const heading = t('mediaPane.soundInputs');
  return (
    <>
      <h3 className="row heading">
        <span className="title">{heading}</span>
      </h3>
      {inputs.length === 0 && <p className={styles.line}>{t('mediaPane.noSoundInputs')}</p>}
      <ul className={styles.sounds}>
        {inputs.map(({ deviceId, label }, index) => {
          // Browsers leave the label empty while the page has no permission for the microphone.
          // The third such input is then called by the heading and "3". Only a real device name is
          // marked to be skipped by translation, since the substitute is itself translated.
          const name = label || `${heading} ${index + 1}`;
          return (
            <li key={deviceId}>
              <p className="cut" data-i18n-skip={label !== '' || undefined}>
                {name}
              </p>
              <AudioMeter deviceId={deviceId} name={name} />
            </li>
          );
        })}
      </ul>
    </>
  );
}
