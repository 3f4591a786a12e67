/*
 * Builds one countdown item out of a time, a label, ticked pictures and ticked music, and offers
 * it for the start of the service or for Preview. The draft is not stored: it is worked out from
 * the fields on each render, so both buttons use what is on the form at that moment. Without a
 * time there is no draft, and both are disabled.
 */
import { useState } from 'react';
import type { ItemDraft } from '../../../shared/library/serviceItems.ts';
import { suggestedUntil } from '../../../shared/show/countdownText.ts';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useLibraryFiles } from '../../kit/media/useLibraryFiles.ts';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { BASE } from '../service/addToService.ts';
import { Block } from './Block.tsx';
import styles from './ExtrasTab.module.css';
import { PickList, usePicked } from './PickList.tsx';
import { UntilField } from './UntilField.tsx';

/**
 * Text, not a number, because it is the first value of two fields that hold what is typed. Both
 * the seconds for each picture and the fade start from it.
 */
const USUAL_SECONDS = '8';
/** Faster, and nobody could read them. */
const SHORTEST_S = 2;

/** Pictures that take turns under a countdown to the start, with music. */
export function BeforeService() {
  const t = useT();
  const stills = useLibraryFiles('image');
  const films = useLibraryFiles('video');
  const sounds = useLibraryFiles('audio');
  // Passed as a function, so the suggestion is made once, when the block first appears, and does
  // not move while the user works.
  const [time, setTime] = useState(() => suggestedUntil(Date.now()));
  const [label, setLabel] = useState(t('extras.defaultLabel'));
  const [secondsEach, setSecondsEach] = useState(USUAL_SECONDS);
  const [fadeSeconds, setFadeSeconds] = useState(USUAL_SECONDS);
  // Pictures and films share one list, the latest createdAt first. The spread makes a new array,
  // so sorting leaves the lists from the hooks as they are. This order is for looking through
  // them; pictures.ids follows the order of ticking.
  const pictures = usePicked([...stills, ...films].sort((one, other) => other.createdAt.localeCompare(one.createdAt)));
  const music = usePicked(sounds);

  // Numbers are rounded and held to a minimum here, whatever the fields contain. With two
  // pictures, "7.6" gives 8 seconds each, while "1" or an empty field gives SHORTEST_S, which is
  // 2. An empty fade becomes 0. With one picture or none, the seconds are not used at all.
  const draft: ItemDraft | null = time
    ? {
        ...BASE,
        // A single picture stays: a timer would only send it again.
        advanceEverySec: pictures.ids.length > 1 ? Math.max(SHORTEST_S, Math.round(Number(secondsEach))) : null,
        type: 'countdown',
        countdown: {
          mode: 'until',
          time,
          seconds: 300,
          label,
          advanceAtZero: true,
          fullscreen: false,
          announcements: pictures.ids,
          music: music.ids,
          fadeSec: Math.max(0, Math.round(Number(fadeSeconds))),
        },
      }
    : null;

  // These buttons are not the shared ones from Buttons, because the item goes in at index 0, ahead
  // of the rest of the service.
  return (
    <Block wide title={t('extras.beforeService')}>
      <p className="hint">{t('extras.beforeServiceHint')}</p>
      <div className={styles.line}>
        <span>{t('extras.startsAt')}</span>
        <UntilField aria-label={t('extras.startsAt')} value={time} onChange={setTime} />
        <input className="field" aria-label={t('extras.countdownLabel')} value={label} onChange={({ target }) => setLabel(target.value)} />
      </div>
      <div className={styles.halves}>
        <PickList title={t('extras.announcements')} hint={t('extras.announcementsHint')} empty={t('extras.noPictures')} picked={pictures}>
          {t('extras.secondsEach')}
          <NumberField aria-label={t('extras.secondsEach')} min={SHORTEST_S} max={120} value={secondsEach} onChange={setSecondsEach} />
        </PickList>
        <PickList title={t('extras.music')} hint={t('extras.musicHint')} empty={t('extras.noMusic')} picked={music}>
          {t('extras.fadeSeconds')}
          <NumberField aria-label={t('extras.fadeSeconds')} min={0} max={60} value={fadeSeconds} onChange={setFadeSeconds} />
        </PickList>
      </div>
      <div className={styles.buttons}>
        <button
          type="button"
          className={`button ${styles.first}`}
          disabled={!draft}
          onClick={firstClick(() => draft && act(() => orv.services.addItem(draft, 0)))}
        >
          <Icon name="plus" />
          {t('extras.addAtStart')}
        </button>
        <button type="button" className="button" disabled={!draft} onClick={() => draft && act(() => orv.show.preview({ draft }))}>
          {t('extras.preview')}
        </button>
      </div>
    </Block>
  );
}
