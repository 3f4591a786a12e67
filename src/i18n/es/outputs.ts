/**
 * Spanish text for the screens and NDI feeds that show the service, including what happens when
 * one fails. A stopped output keeps its last frame until it is drawn again, and both stoppedAfter
 * and reloadHint tell the user so. Words such as "Detenida" and "recuperada" are feminine to agree
 * with "salida". A camera chosen as background replaces the picture on that one output, with text,
 * lower thirds and messages still on top. The output limit is worded here and again in
 * errors.maxOutputs.
 */
export const outputs = {
  label: 'Pantallas y salidas',
  displays: 'Pantallas',
  addOutput: '+ Agregar salida',
  maxOutputs: { one: 'Hasta {count} salida', other: 'Hasta {count} salidas' },
  noDisplay: 'Automática (una pantalla sin Orvella)',
  layers: 'Capas',
  captions: 'Subtítulos',
  captionsHint: 'Subtítulos en vivo en la parte inferior (Configuración → IA y subtítulos)',
  backgroundNdi: 'NDI: {name}',
  backgroundHint:
    'Una cámara elegida aquí reemplaza el fondo en vivo solo en esta salida; el texto, los tercios inferiores y los mensajes quedan encima.',
  editLayouts: 'Editar diseños…',
  ndiSend: 'Enviar {name} por NDI',
  ndiAlphaHint: 'Transparente donde no se dibuja nada, para que OBS o vMix hagan el key del texto sobre el video',
  ndiSending: { one: 'Enviando como “{source}” · {count} receptor', other: 'Enviando como “{source}” · {count} receptores' },
  noScreenNdiOff: 'Sin pantalla: active NDI para enviarla',
  fps: '{fps} fps',
  autoWindow: 'en una ventana: conecte una segunda pantalla para llenarla',
  stoppedAfter: {
    one: 'Detenida tras {count} fallo en un minuto · conserva su último cuadro',
    other: 'Detenida tras {count} fallos en un minuto · conserva su último cuadro',
  },
  recoveredIn: 'recuperada en {seconds} s ({reason})',
  reloadHint:
    'Cargar de nuevo la página de esta salida; el público conserva su último cuadro hasta que se vuelva a dibujar ({key} recarga todas las salidas detenidas)',
  coversStudio: 'Esta salida cubre la pantalla del estudio. Presione Esc en la salida para pasarla a una ventana.',
};
