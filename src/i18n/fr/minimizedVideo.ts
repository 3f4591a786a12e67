/**
 * French text for the pause-when-minimised setting; the hint describes both the off and on states,
 * so it must change with either behaviour.
 */
export const minimizedVideo = {
  title: 'Quand Orvella est réduit',
  pause: 'Mettre les vidéos en pause quand il est réduit',
  hint: 'Désactivé : les vidéos continuent sur tous les écrans, le flux et l’enregistrement pendant que le studio est réduit. Activé : les vidéos en direct se mettent en pause quand vous le réduisez et reprennent au même endroit quand vous le rouvrez.',
};
