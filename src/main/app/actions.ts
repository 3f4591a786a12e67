import type { ActionsNeeds } from '../remote/makeActions.ts';
import type { Parts } from './parts.ts';
import { serviceAnswers } from './serviceAnswers.ts';

export const actionsNeeds = (parts: Parts): ActionsNeeds => ({
  show: parts.show,
  layers: parts.layers,
  setMusicKey: serviceAnswers(parts)['services.setMusicKey'],
});
