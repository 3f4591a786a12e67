/*
 * Runs the page on which a device is paired and then offers its screen or camera. One of three
 * sections shows at a time: the pairing form, the choice of picture, or the running cast. A press
 * leads to `share`, which captures a stream and hands it to a `Casting`, whose callbacks write the
 * status and error lines. Every way back goes through `stop`, which picks the section by whether a
 * token is held, so the token must be changed before `stop` is called.
 */
import './cast.css';
import { MAX_OUTPUTS } from '../../shared/library/outputs.ts';
import { Casting } from './Casting.ts';
import { keepToken, pair, pairedToken } from './pairing.ts';
import { deviceWord, t } from './texts.ts';

const SCREENS = ['pairing', 'choice', 'casting'] as const;
/** Texts of the page that never change. */
const TEXTS = ['title', 'pinHint', 'pair', 'chooseHint', 'shareScreen', 'shareCamera', 'stop'] as const;

/**
 * Browsers leave `mediaDevices` undefined on a page without a secure context, and `in` throws on
 * undefined; the empty object turns that into a plain false.
 */
const canShareScreen = 'getDisplayMedia' in (navigator.mediaDevices ?? {});
const preview = element('preview', HTMLVideoElement);
let casting: Casting | null = null;
/** The browser asks whether this page may have the picture. */
let asking = false;
/** A second press would make this device another one. */
let pairing = false;

/**
 * Looks the element up by id and checks its class at run time. A missing id gives null, which is
 * an instance of nothing, so it throws here with the id in the message and not later at some
 * property.
 */
function element<E extends HTMLElement>(id: string, kind: new () => E): E {
  const found = document.getElementById(id);
  if (!(found instanceof kind)) throw new Error(`The page has no ${id}`);
  return found;
}
const write = (id: string, text: string) => {
  element(id, HTMLElement).textContent = text;
};

function show(screen: (typeof SCREENS)[number]): void {
  for (const id of SCREENS) element(id, HTMLElement).hidden = id !== screen;
}

/**
 * `asking` is raised before the first await and lowered in `finally`, so a second press while the
 * browser's own dialog is open does nothing, and a refused request leaves the buttons usable.
 */
async function share(what: 'screen' | 'camera'): Promise<void> {
  if (asking) return;
  asking = true;
  write('error', '');
  try {
    const stream = await capture(what);
    const device = deviceWord();
    // The browser fires `ended` when the capture ends from outside, such as by its own stop button
    // or an unplugged camera, but not when a script calls `stop()` on the track.
    stream.getVideoTracks()[0]?.addEventListener('ended', stop);
    preview.srcObject = stream;
    write('status', t('castPage.casting'));
    show('casting');
    casting = new Casting(stream, {
      token: pairedToken() ?? '',
      name: t(what === 'screen' ? 'castPage.screenName' : 'castPage.cameraName', { device }),
      onViewers: (count) => write('status', statusOf(count)),
      onRemoved() {
        // The token goes first: `stop` reads it to choose the section, and with the old one still
        // held it would show the choice, not the pairing form.
        keepToken(null);
        stop();
        write('error', t('castPage.removed'));
      },
      onError: (reason) => write('error', t('castPage.couldNotShare', { reason })),
    });
  } catch (error) {
    // Anything can be thrown, so a value that is no Error is wrapped to give it a name and a
    // message. Only a refused permission has its own words; all else is shown with its reason.
    const { name, message: reason } = error instanceof Error ? error : new Error(String(error));
    write('error', name === 'NotAllowedError' ? t('castPage.notAllowed') : t('castPage.couldNotShare', { reason }));
  } finally {
    asking = false;
  }
}

const capture = (what: 'screen' | 'camera'): Promise<MediaStream> =>
  what === 'screen'
    ? navigator.mediaDevices.getDisplayMedia({ video: { frameRate: 30 }, audio: true })
    : navigator.mediaDevices.getUserMedia({
        video: { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } },
        audio: true,
      });

/**
 * Null means the connection is gone, which differs from 0, where the cast is offered but nobody
 * shows it. Higher counts are capped at MAX_OUTPUTS.
 */
function statusOf(viewers: number | null): string {
  if (viewers === null) return t('castPage.reconnecting');
  return viewers === 0 ? t('castPage.ready') : t('castPage.liveOn', { count: Math.min(viewers, MAX_OUTPUTS) });
}

/**
 * Can be called at any time, also with no cast running: the page's start, the stop button, the
 * track's end and a removed pairing all come here.
 */
function stop(): void {
  casting?.stop();
  casting = null;
  preview.srcObject = null;
  show(pairedToken() === null ? 'pairing' : 'choice');
}

for (const name of TEXTS) {
  const place = document.querySelector(`[data-text=${name}]`);
  if (place) place.textContent = t(`castPage.${name}`);
}
document.title = t('castPage.title');
if (!canShareScreen) {
  element('screen', HTMLElement).hidden = true;
  element('camera', HTMLElement).classList.add('primary');
  write('hint', t('castPage.noScreen'));
}
element('pairing', HTMLFormElement).addEventListener('submit', (event) => {
  // Without this the browser would submit the form itself and load the page anew.
  event.preventDefault();
  if (pairing) return;
  pairing = true;
  write('error', '');
  pair(element('pin', HTMLInputElement).value)
    .then(
      () => {
        // The PIN is emptied on success only; after a failure it stays in the field to be
        // corrected.
        element('pin', HTMLInputElement).value = '';
        show('choice');
      },
      (error: Error) => write('error', error.message),
    )
    .finally(() => {
      pairing = false;
    });
});
for (const what of ['screen', 'camera'] as const) element(what, HTMLElement).addEventListener('click', () => void share(what));
element('stop', HTMLElement).addEventListener('click', stop);
// Nothing is cast yet; this call only picks the first section, so a device with a stored token
// starts at the choice.
stop();
