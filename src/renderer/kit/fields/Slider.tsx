import { usePick } from './usePick.ts';

export interface SliderProps {
  /** For screen readers. */
  label: string;
  value: number;
  /** 0 when it is not given. */
  least?: number;
  most: number;
  step?: number;
  /** The value in words. */
  text: string;
  title?: string;
  disabled?: boolean;
  /** At each movement of the pointer. */
  onChange: (value: number) => void;
  /** Before the first value of a movement: an undo step begins. */
  onBegin?: (() => void) | undefined;
  /** After its last one. */
  onDone?: () => void;
}

export function Slider({ label, value, least = 0, most, text, onChange, onBegin, onDone, ...rest }: SliderProps) {
  const { ref, picked } = usePick(onBegin, onDone);
  return (
    <input
      {...rest}
      ref={ref}
      className="slider"
      type="range"
      aria-label={label}
      aria-valuetext={text}
      min={least}
      max={most}
      value={value}
      style={{ '--at': `${((value - least) / (most - least)) * 100}%` }}
      onChange={({ target }) => {
        picked();
        onChange(target.valueAsNumber);
      }}
    />
  );
}
