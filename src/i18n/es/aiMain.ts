/**
 * Spanish messages for AI work that failed, from the cloud services through the speech model to
 * the verse index. Several cloud failures add what goes on meanwhile, such as the offline rules or
 * listening on this computer. Download failures point to Reintentar: after an interruption it
 * continues where it stopped, while a damaged model was deleted and is fetched again. Index
 * messages name a build step instead, which the app's settings cannot do. `{reason}` stands in
 * brackets or after a colon, so the sentence holds whatever its wording. `removedChordLines`
 * changes its verbs with the count too.
 */
export const aiMain = {
  claudeUnavailable: 'Claude no está configurado: agregue ANTHROPIC_API_KEY al archivo .env para usar la IA en la nube.',
  claudeOffline: 'No se pudo conectar con Claude: esta computadora parece estar sin conexión. Orvella sigue con sus reglas sin conexión.',
  claudeTimeout: 'Claude tardó demasiado en responder, así que Orvella usó sus reglas sin conexión.',
  claudeAuth:
    'Claude rechazó la clave de API. Revise ANTHROPIC_API_KEY en el archivo .env (puede estar mal escrita, revocada o sin saldo).',
  claudeRateLimit:
    'Claude está ocupado (se alcanzó el límite de solicitudes); Orvella lo intentará de nuevo en breve y mientras tanto usa sus reglas sin conexión.',
  claudeServer: 'Claude tuvo un problema de su lado; Orvella usó sus reglas sin conexión.',
  claudeRequest: 'Claude rechazó la solicitud; Orvella usó sus reglas sin conexión.',
  claudeBadOutput: 'Claude dio una respuesta que Orvella no pudo usar, así que se usaron las reglas sin conexión.',
  claudeRefused: 'Claude no quiso responder a esto; Orvella usó sus reglas sin conexión.',
  claudeAborted: 'Se canceló la solicitud a Claude.',
  deepgramNoKey: 'Deepgram necesita una clave de API (DEEPGRAM_API_KEY).',
  deepgramKeyRefused:
    'Deepgram rechazó la clave de API. Revise DEEPGRAM_API_KEY en el archivo .env; la escucha en la nube queda desactivada hasta que se corrija.',
  deepgramNoCredit:
    'Deepgram dice que la cuenta no tiene saldo; la escucha en la nube está desactivada. Orvella puede escuchar sin conexión.',
  deepgramAnswered: 'Deepgram respondió {status}; reintentando.',
  deepgramUnreachable: 'No se pudo conectar con Deepgram ({reason}); reintentando.',
  cloudListeningStopped: 'La escucha en la nube se detuvo ({reason}); escuchando en esta computadora',
  suggestionGone: 'Esa sugerencia ya no está',
  versesUnavailable: 'Los versículos citados y parafraseados no están disponibles: {reason}',
  versesStopped: 'La búsqueda de versículos se detuvo: {reason}',
  noSpeechModel: 'No hay ningún modelo de voz en esta computadora. Descargue uno en Configuración → IA y subtítulos.',
  speechKeepsStopping: 'El motor de voz se detiene una y otra vez. Consulte el registro.',
  speechStartFailed: 'No se pudo iniciar el motor de voz: {reason}',
  speechLoadFailed: 'No se pudo cargar el modelo de voz: {reason}',
  modelOffline:
    'No se pudo descargar el modelo de voz: esta computadora parece estar sin conexión. Conéctese a internet y elija Reintentar.',
  modelServerRefused: 'El servidor de descargas respondió {status}. Elija Reintentar para intentarlo de nuevo.',
  modelWrongSize:
    'El servidor de descargas envió un archivo de tamaño incorrecto, así que no se usó. Elija Reintentar para intentarlo de nuevo.',
  modelDamaged:
    'El modelo de voz descargado estaba dañado (no coincidía con su suma de comprobación) y se eliminó. Elija Reintentar para descargarlo de nuevo.',
  modelInterrupted: 'La descarga se interrumpió ({reason}). Elija Reintentar para continuar donde se quedó.',
  modelCutShort: 'La descarga se detuvo antes de terminar ({done} de {total}). Elija Reintentar para continuar donde se quedó.',
  modelStalled: 'La descarga dejó de recibir datos. Elija Reintentar para continuar donde se quedó.',
  modelNoSpace:
    'No hay suficiente espacio libre: el modelo de voz necesita {need} y la unidad tiene {free}. Libere espacio y elija Reintentar.',
  modelSaveFailed: 'No se pudo guardar el modelo de voz: {reason}',
  modelIncomplete:
    'El modelo de búsqueda de versículos está incompleto en {dir} (faltan {files}). Ejecute el paso de compilación que descarga el modelo de búsqueda de versículos.',
  indexDamaged: '{file} está dañado; ejecute el paso de compilación que vuelve a crear el índice de versículos.',
  indexMissing: 'Falta el índice de versículos en {dir}. Ejecute el paso de compilación que crea el índice de versículos.',
  indexOtherVersion:
    'El índice de versículos en {dir} se creó con otra versión. Ejecute el paso de compilación que vuelve a crear el índice de versículos.',
  indexIncomplete:
    'El índice de versículos en {dir} está incompleto. Ejecute el paso de compilación que vuelve a crear el índice de versículos.',
  indexInconsistent:
    'El índice de versículos en {dir} no es coherente. Ejecute el paso de compilación que vuelve a crear el índice de versículos.',
  removedChordLines: {
    one: 'Se quitó {count} línea de acordes o notas que no era letra.',
    other: 'Se quitaron {count} líneas de acordes o notas que no eran letra.',
  },
  keyInEnvFile: 'Esta clave está en el archivo .env: cámbiela o quítela allí.',
  notAKey: 'Eso no parece una clave: pegue la clave completa, sin espacios.',
  keyRefused: 'El servicio rechazó esta clave. Compruebe que la copió completa y que sigue activa.',
  hostedOff:
    'La IA de Orvella no está disponible en este momento. Pegue su propia clave en Configuración → IA y subtítulos, o intente más tarde.',
  hostedSignedOut: 'Inicie sesión de nuevo en su iglesia (Equipo y sincronización) para usar la IA de Orvella.',
  hostedOffline: 'No se puede conectar con la IA de Orvella ({reason}). La escucha continúa en esta computadora.',
  hostedServer: 'La IA de Orvella respondió con un error ({status}). Se volverá a intentar en un momento.',
  translateNeedsClaude: 'Para traducir la letra se necesita Claude: pegue una clave de Claude en Configuración → IA y subtítulos.',
};
