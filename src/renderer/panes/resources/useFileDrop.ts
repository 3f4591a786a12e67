import { type DragEvent, useState } from 'react';
import { act } from '../../kit/studio.ts';

/**
 * For an element that takes files from the desktop: `over` while some are held above it, `y` where they were let go. Rows of the studio are
 * dragged in another way.
 */
export function useFileDrop(onPaths: (paths: string[], y: number) => unknown, takes = true) {
  const [over, setOver] = useState(false);
  const holdsFiles = ({ dataTransfer }: DragEvent) => takes && dataTransfer.types.includes('Files');
  return {
    over,
    props: {
      onDragOver(event: DragEvent) {
        if (!holdsFiles(event)) return;
        event.preventDefault();
        setOver(true);
      },
      onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
        if (!(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))) setOver(false);
      },
      async onDrop(event: DragEvent) {
        if (!holdsFiles(event)) return;
        event.preventDefault();
        setOver(false);
        const files = [...event.dataTransfer.files];
        const paths = await act(() => orv.pathsOf(files));
        if (paths?.length) onPaths(paths, event.clientY);
      },
    },
  };
}
