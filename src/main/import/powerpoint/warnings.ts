import { mainT } from '../../../i18n/said.ts';

/** Something that was not imported as it is; without a slide it holds for the whole presentation. */
export interface Warning {
  /** Counted from 1, as PowerPoint shows it. */
  slide: number | null;
  message: string;
}

/** A line for each thing to be said, however many slides it concerns: "Slides 2–4, 9: …". */
export function listWarnings(warnings: readonly Warning[]): string[] {
  const general = new Set<string>();
  const bySlide = new Map<string, Set<number>>();
  for (const { slide, message } of warnings) {
    if (slide === null) general.add(message);
    else bySlide.set(message, (bySlide.get(message) ?? new Set()).add(slide));
  }
  const lines = [...bySlide]
    .map(([message, slides]) => ({ message, slides: [...slides].sort((one, other) => one - other) }))
    .sort((one, other) => (one.slides[0] ?? 0) - (other.slides[0] ?? 0));
  return [
    ...general,
    ...lines.map(({ message, slides }) => mainT()('importMain.onSlides', { count: slides.length, slides: ranges(slides), message })),
  ];
}

/** 1–3, 5, 7, 8 */
function ranges(numbers: readonly number[]): string {
  const runs: number[][] = [];
  for (const number of numbers) {
    const run = runs.at(-1);
    if (run?.at(-1) === number - 1) run.push(number);
    else runs.push([number]);
  }
  return runs.map((run) => (run.length > 2 ? `${run[0]}–${run.at(-1)}` : run.join(', '))).join(', ');
}
