import type { ApiState } from '../../shared/remote/apiState.ts';

export const allLayersEmpty = ({ layers }: Pick<ApiState, 'layers'>): boolean => Object.values(layers).every((kind) => kind === null);

/** The hall sees nothing of what is live. Films and countdowns need no slide. */
export const isCleared = ({ live, layers }: Pick<ApiState, 'live' | 'layers'>): boolean =>
  live !== null && layers.slide === null && layers.media === null && layers.props !== 'countdown';

/** The message on the screens, if those on stage are meant. */
export const stageMessage = ({ production: { message } }: Pick<ApiState, 'production'>): ApiState['production']['message'] =>
  message?.targets === 'audience' ? null : message;
