/*
 * Puts a toolbar for the live web page on the screen, drawn wholly from the browser part of the
 * studio state. A press sends a request through orv.browser and changes nothing here; the new
 * address, zoom or loading mark shows once the state brings it. The address field adds one piece
 * of local state, the text being typed, which covers the page's address until the field loses
 * focus. The mute button goes another way: it reads the sound mix and writes to it, under a key
 * made from the page's home address.
 */
import { type KeyboardEvent, useState } from 'react';
import { sourceKeyOf, sourceLevel } from '../../../shared/outputs/soundMix.ts';
import { type BrowserState, ZOOM_MAX, ZOOM_MIN } from '../../../shared/video/browserState.ts';
import { Icon, type IconName } from '../../kit/look/Icon.tsx';
import { act, actOk, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { setSource, useMix } from '../sound/sound.ts';
import styles from './BrowserBar.module.css';
import { zoomStep } from './zoomStep.ts';

/** For the web page on Live; nothing without one. */
export function BrowserBar() {
  const t = useT();
  const browser = useStudio(({ state }) => state?.browser);
  if (!browser) return null;
  const { home, url, canGoBack, canGoForward, loading, zoom, error } = browser;
  // Percent style rounds to whole numbers: a zoom of 0.67 reads as 67 in the operator's own
  // notation, while the buttons go on reckoning with the exact value.
  const percent = zoom.toLocaleString(t.locale, { style: 'percent' });

  // Without a fourth argument a button can always be pressed, as stop and reload are; the others
  // pass their own condition.
  const button = (icon: IconName, label: string, ask: () => Promise<unknown>, enabled = true) => (
    <ToolButton small name={label} disabled={!enabled} onClick={() => act(ask)}>
      <Icon name={icon} />
    </ToolButton>
  );
  return (
    <div className={styles.browser}>
      <div className={styles.bar} role="toolbar" aria-label={t('browser.label')}>
        {button('back', t('browser.back'), () => orv.browser.back(), canGoBack)}
        {button('forward', t('browser.forward'), () => orv.browser.forward(), canGoForward)}
        {loading
          ? button('clear', t('browser.stop'), () => orv.browser.stop())
          : button('restart', t('browser.reload'), () => orv.browser.reload())}
        {button('home', t('browser.home'), () => orv.browser.navigate(home), url !== home)}
        <AddressField browser={browser} />
        {button('minus', t('browser.zoomOut'), () => orv.browser.zoom(zoomStep(zoom, 'out')), zoom > ZOOM_MIN)}
        <button
          type="button"
          className={`button quiet small ${styles.zoom}`}
          aria-label={t('browser.zoomReset', { percent })}
          title={t('browser.zoomReset', { percent })}
          onClick={() => act(() => orv.browser.zoom(1))}
        >
          {percent}
        </button>
        {button('plus', t('browser.zoomIn'), () => orv.browser.zoom(zoomStep(zoom, 'in')), zoom < ZOOM_MAX)}
        <PageSound home={home} />
      </div>
      {error && (
        <p className={styles.error} role="status">
          {t('browser.notLoaded', { error })}
        </p>
      )}
    </div>
  );
}

/** Shows where the page is, until the operator types where it should go. */
function AddressField({ browser: { url, title } }: { browser: BrowserState }) {
  const t = useT();
  // Null means nothing is typed and the page's address shows. An empty string is typed text too,
  // so a cleared field stays empty instead of filling up again.
  const [typed, setTyped] = useState<string | null>(null);
  const hint = t('browser.addressHint');

  async function go(field: HTMLInputElement) {
    // Kept from before the wait, so that the comparison afterwards notices further typing. Leaving
    // the field is what clears the typed text, through onBlur.
    const sent = field.value;
    // A refused address stays, to be put right; what is typed meanwhile stays too.
    if ((await actOk(() => orv.browser.navigate(sent))) && field.value === sent) field.blur();
  }
  function press(event: KeyboardEvent<HTMLInputElement>) {
    const { key, currentTarget, nativeEvent, repeat } = event;
    // While an input method is composing, Enter confirms a word and must not send a half-written
    // address.
    if (nativeEvent.isComposing || (key !== 'Enter' && key !== 'Escape')) return;
    // Enter and Escape are used up here, so key handlers of the elements around the field do not
    // act on them as well.
    event.stopPropagation();
    // Escape drops the typed text by way of onBlur. A held Enter repeats, but asks for the page
    // once.
    if (key === 'Escape') currentTarget.blur();
    else if (!repeat) void go(currentTarget);
  }
  return (
    <input
      className={`field ${styles.address}`}
      aria-label={t('browser.address')}
      title={title ? `${title} — ${hint}` : hint}
      data-i18n-skip
      spellCheck={false}
      value={typed ?? url}
      onChange={({ target }) => setTyped(target.value)}
      onFocus={({ target }) => target.select()}
      onBlur={() => setTyped(null)}
      onKeyDown={press}
    />
  );
}

/** In the room. The operator's own monitor is always silent. */
function PageSound({ home }: { home: string }) {
  const t = useT();
  const { sources } = useMix();
  // Made from the home address and not from the current one, so the mute setting stays with the
  // source when a link leads to another page.
  const key = sourceKeyOf({ kind: 'web', url: home });
  if (!key) return null;
  const { muted } = sourceLevel(sources, key);
  const label = t(muted ? 'browser.unmute' : 'browser.mute');
  return (
    <ToolButton small aria-pressed={muted} name={label} onClick={() => setSource(key, { muted: !muted }, { now: true })}>
      <Icon name={muted ? 'speakerOff' : 'speaker'} />
    </ToolButton>
  );
}
