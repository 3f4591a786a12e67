interface SliderProps {
  /** For screen readers. */
  label: string;
  /** From 0 to `most`. */
  value: number;
  most: number;
  step?: number;
  /** The value in words. */
  text: string;
  title?: string;
  disabled?: boolean;
  onChange: (value: number) => void;
}

export const Slider = ({ label, value, most, text, onChange, ...rest }: SliderProps) => (
  <input
    {...rest}
    className="slider"
    type="range"
    aria-label={label}
    aria-valuetext={text}
    min={0}
    max={most}
    value={value}
    style={{ '--at': `${(value / most) * 100}%` }}
    onChange={({ target }) => onChange(target.valueAsNumber)}
  />
);
