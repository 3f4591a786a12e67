import { useLayoutEffect, useRef } from 'react';
import styles from './FittedText.module.css';
import { whenSized } from './whenSized.ts';

interface Given {
  text: string;
  /** In pixels. A text too long for the smallest letters is cut. */
  minSize?: number;
  maxSize?: number;
  /** Places the words in their box, and says how they look. */
  className?: string | undefined;
}

/** Words as large as their box has room for. They are parted at blanks only. */
export function FittedText({ text, minSize = 14, maxSize = 160, className = '' }: Given) {
  const box = useRef<HTMLDivElement>(null);
  const words = useRef<HTMLParagraphElement>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other words need another size
  useLayoutEffect(() => {
    const [outer, inner] = [box.current, words.current];
    if (!outer || !inner) return;
    const fits = (size: number) => {
      inner.style.fontSize = `${size}px`;
      return inner.offsetHeight <= outer.clientHeight && inner.scrollWidth <= outer.clientWidth;
    };
    return whenSized(outer, () => {
      if (fits(maxSize)) return;
      let [low, high] = [minSize, maxSize];
      while (high - low > 1) {
        const middle = Math.floor((low + high) / 2);
        if (fits(middle)) low = middle;
        else high = middle;
      }
      inner.style.fontSize = `${low}px`;
    });
  }, [text, minSize, maxSize]);

  return (
    <div ref={box} className={`${styles.box} ${className}`}>
      <p ref={words} dir="auto" className={styles.words}>
        {text}
      </p>
    </div>
  );
}
