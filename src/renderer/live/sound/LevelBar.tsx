import { useT } from '../../kit/useT.ts';
import { FLOOR_DB, meterFraction, toDb } from './loudness.ts';
import styles from './sound.module.css';

/** How loud something is now; `level` is its peak, from 0 to 1. */
export function LevelBar({ name, level }: { name: string; level: number }) {
  const t = useT();
  const db = Math.round(toDb(level));
  return (
    // biome-ignore lint/a11y/useSemanticElements: the browser's own meter has no colours by place
    <span
      role="meter"
      className={`meter ${styles.level}`}
      aria-label={t('sound.meter', { name })}
      aria-valuemin={FLOOR_DB}
      aria-valuemax={0}
      aria-valuenow={db}
      aria-valuetext={level > 0 ? t('sound.meterValue', { db }) : t('sound.silent')}
      style={{ '--to': `${meterFraction(toDb(level)) * 100}%` }}
    />
  );
}
