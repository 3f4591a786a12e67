import type { ApiState } from '../../shared/remote/apiState.ts';
import { FittedText } from '../kit/FittedText.tsx';
import styles from './LyricsView.module.css';

/** The words that the hall reads. The phone goes blank with the screens; a logo leaves the singers their words. */
export function LyricsView({ state: { live, layers, production } }: { state: ApiState }) {
  const isBlank = production.black || layers.slide === null;
  return <FittedText text={isBlank ? '' : (live?.slide?.text ?? '')} minSize={16} className={styles.words} />;
}
