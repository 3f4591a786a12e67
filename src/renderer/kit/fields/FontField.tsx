import { SANS } from '../../../shared/library/textStyles.ts';
import { Icon } from '../look/Icon.tsx';
import { openMenu } from '../menus/menu.ts';
import { ToolButton } from '../ToolButton.tsx';
import styles from './FontField.module.css';

/** The first three come with the program, the others with most computers. */
const THEME_FONTS = [
  SANS,
  'Fraunces Variable',
  'JetBrains Mono',
  'Arial',
  'Georgia',
  'Segoe UI',
  'Tahoma',
  'Times New Roman',
  'Trebuchet MS',
  'Verdana',
  'Impact',
];

/** Any font may be typed. The browser's own list of suggestions would offer only those that match what stands in the field already. */
export function FontField({ label, value, onChange }: { label: string; value: string; onChange: (family: string) => void }) {
  return (
    <span className={styles.font}>
      <input className="field" aria-label={label} spellCheck={false} value={value} onChange={({ target }) => onChange(target.value)} />
      <ToolButton
        aria-haspopup="menu"
        name={label}
        onClick={({ currentTarget }) =>
          openMenu(
            label,
            THEME_FONTS.map((family) => ({ id: family, label: family, named: true, onSelect: () => onChange(family) })),
            currentTarget,
          )
        }
      >
        <Icon name="chevronDown" />
      </ToolButton>
    </span>
  );
}
