/*
 * Times the French translator on a plain text, one with a name and one with a count, against a Map
 * lookup with replace.
 */
import { appTranslator } from '../src/i18n/appTranslator.ts';
import { compare } from './compare.ts';

const t = appTranslator('fr');
/**
 * Made once, so that the last plain way pays only for format.
 */
const numbers = new Intl.NumberFormat('fr');
const texts = new Map([
  ['common.cancel', 'Annuler'],
  ['live.clearLayer', 'Effacer {layer}'],
  ['common.items', '{count} éléments'],
]);

compare(
  'translate',
  () => t('common.cancel'),
  () => texts.get('common.cancel'),
);
compare(
  'translate with a name',
  () => t('live.clearLayer', { layer: 'Logo' }),
  () => texts.get('live.clearLayer')?.replace('{layer}', 'Logo'),
);
compare(
  'translate with a count',
  () => t('common.items', { count: 1234 }),
  () => texts.get('common.items')?.replace('{count}', numbers.format(1234)),
);
