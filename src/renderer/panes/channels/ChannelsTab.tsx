/*
 * Lists the channels as cards, under a button that makes a new one until MAX_CHANNELS is reached.
 * The list comes from the studio's state, so a new channel appears when that state holds it.
 */
import { MAX_CHANNELS } from '../../../shared/show/channels.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import { ChannelCard } from './ChannelCard.tsx';
import styles from './ChannelsTab.module.css';

/** Other rooms get a programme of their own here. */
export function ChannelsTab() {
  const t = useT();
  // Empty while there is no state yet. The fallback stands outside the selector, which would
  // otherwise return a new array on each run.
  const channels = useStudio(({ state }) => state?.channels) ?? [];
  const { busy, once } = useOnce();
  const full = channels.length >= MAX_CHANNELS;
  // The number is just the place in the list, so it shifts when an earlier channel goes. The key
  // is the id, which keeps a card with its channel.
  return (
    <div className={`scroll ${styles.tab}`}>
      <p className="hint">{t('resources.chIntro')}</p>
      <div className={styles.head}>
        <h3>{t('resources.chList')}</h3>
        <button
          type="button"
          className="button"
          disabled={full}
          aria-busy={busy}
          title={full ? t('errors.maxChannels', { max: MAX_CHANNELS }) : undefined}
          onClick={firstClick(() => once(() => orv.channels.create('')))}
        >
          <Icon name="plus" />
          {t('resources.chNew')}
        </button>
      </div>
      {channels.map((channel, index) => (
        <ChannelCard key={channel.id} channel={channel} number={index + 1} />
      ))}
    </div>
  );
}
