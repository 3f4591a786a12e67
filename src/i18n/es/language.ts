/**
 * Spanish text for choosing the interface language; songs, slides and Bible passages stay
 * unchanged.
 */
export const language = {
  label: 'Idioma',
  system: 'Igual que Windows ({name})',
  hint: 'Menús, botones y mensajes. Sus canciones, diapositivas y pasajes bíblicos no cambian.',
};
