import { untilHasPassed } from '../../../shared/show/countdownText.ts';
import { WhenField } from '../../kit/fields/WhenField.tsx';
import { useNow } from '../../kit/useNow.ts';
import { useT } from '../../kit/useT.ts';

interface UntilFieldProps {
  'aria-label'?: string;
  /** "09:30"; empty while it is being typed. */
  value: string;
  onChange: (time: string) => void;
}

/** For the time of day at which a countdown ends. It says when that is over already. */
export function UntilField({ value, ...rest }: UntilFieldProps) {
  const t = useT();
  const now = useNow();
  return (
    <>
      <WhenField type="time" value={value} {...rest} />
      <span className="hint" role="status">
        {value && untilHasPassed(value, now) && t('extras.untilPassed')}
      </span>
    </>
  );
}
