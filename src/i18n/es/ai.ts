/**
 * Spanish texts for listening to a sermon or a singer, and for the verses, captions and slides
 * that follow from it. Several hints promise behaviour and have to change along with it: what
 * leaves the computer in cloud mode, the 8 seconds that following waits after a manual slide
 * change, and that only a Preview that is empty or was filled by the AI gets filled. `95–100 %`
 * keeps the space that the catalog test requires before a percent sign, and `shortcut` has no
 * words to translate.
 */
export const ai = {
  listening: 'Escucha',
  shortcut: '({key})',
  modelAccurate: 'Preciso (large-v3-turbo)',
  autoMode: 'Modo automático',
  autoModeHint:
    'Un versículo oído con al menos esta confianza sale en vivo solo. Las referencias dichas en voz alta (“Juan tres dieciséis”) suelen estar en 95–100 %.',
  keyPoints: 'Puntos del sermón',
  versesIn:
    'Los versículos se muestran en {translation}, sea cual sea la traducción que cite el predicador. Cámbiela en Recursos → Escrituras.',
  liveCaptions: 'Subtítulos en vivo',
  liveCaptionsHint:
    'Se muestran en las salidas con Subtítulos activados (Configuración → Salidas y pantallas) y en los teléfonos a través del control remoto.',
  cloudMode: 'Modo en la nube',
  useCloudHint:
    'Desactivado: todo ocurre en esta computadora y ningún audio ni texto sale de ella. Activado: el audio del sermón va a Deepgram para la transcripción, y el texto transcrito va a Claude de Anthropic para traducir subtítulos, puntos del sermón y versículos difíciles de ubicar. Si se cae internet, la escucha sigue aquí.',
  followSinger: 'Seguir al cantante',
  experimental: 'EXPERIMENTAL',
  followHint:
    'Escucha el micrófono de alabanza y pasa a la siguiente diapositiva cuando se canta la última línea. Lo que usted haga tiene prioridad: el seguimiento espera 8 segundos después de que usted cambie de diapositiva.',
  keyFromEnv: 'En el archivo .env',
  keySavedUnchecked: 'Guardada, pero no se pudo contactar con {name} para comprobarla (¿sin internet?). Se probará al usarla.',
  previewSuggestionsHint:
    'Asistente de IA: un versículo del que la IA está bastante segura espera en Vista previa para que usted lo envíe en vivo (Espacio). Solo llena una Vista previa vacía o una que llenó la IA; lo que usted preparó se queda.',
};
