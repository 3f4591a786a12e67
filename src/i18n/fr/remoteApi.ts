/**
 * French replies to a phone or other remote device about pairing, captions, song keys and
 * countdowns. The wrong-PIN text points to the presenting computer, as the code is found there and
 * not on the device in hand.
 */
export const remoteApi = {
  tooManyPins: 'Trop de codes PIN erronés. Patientez une minute et réessayez.',
  wrongPin: 'Ce code PIN n’est pas le bon. Vérifiez Paramètres → Télécommande sur l’ordinateur de présentation.',
  pairFirst: 'Associez d’abord cet appareil',
  captionsLanguage: 'Les sous-titres ne sont pas proposés dans cette langue.',
  notAKey: '« {key} » n’est pas une tonalité',
  keysUnavailable: 'Les tonalités ne peuvent pas être modifiées sur cet ordinateur',
  noCountdown: 'Aucun compte à rebours n’est en direct',
};
