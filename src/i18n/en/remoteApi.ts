/**
 * Replies to a remote device: refusals over PINs and pairing, then requests for captions, keys or
 * a countdown that cannot be met. `notAKey` quotes the key it was given.
 */
export const remoteApi = {
  tooManyPins: 'Too many wrong PINs. Wait a minute and try again.',
  wrongPin: 'That PIN is not right. Check Settings → Remote on the presenting computer.',
  pairFirst: 'Pair this device first',
  captionsLanguage: 'Captions are not offered in that language.',
  notAKey: '"{key}" is not a key',
  keysUnavailable: 'Keys cannot be changed on this computer',
  noCountdown: 'No countdown is live',
} as const;
