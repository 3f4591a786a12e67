/**
 * French text for the language picker; {name} shows which language the Windows choice currently
 * gives.
 */
export const language = {
  label: 'Langue',
  system: 'Comme Windows ({name})',
  hint: 'Menus, boutons et messages. Vos chants, diapositives et passages bibliques restent tels quels.',
};
