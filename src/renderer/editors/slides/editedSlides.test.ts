/*
 * Checks the steps on an edited presentation as pure functions: each test builds a small
 * presentation, runs steps on it and compares the result. Besides values, some tests compare
 * identity with `toBe`, because untouched parts must remain the same objects.
 */
import { expect, test } from 'vitest';
import {
  beginEditing,
  beginStep,
  beginTyping,
  chooseSlide,
  currentSlide,
  type EditedSlides,
  endTyping,
  goOnWith,
  redo,
  undo,
  withBlankSlide,
  withBox,
  withDraft,
  withNewElement,
  withoutSlide,
  withSlideCopied,
  withSlideMoved,
} from './editedSlides.ts';
import { blankSlide } from './elements.ts';
import { newText } from './newElements.ts';

/**
 * `blankSlide` is called once per slide, so each one gets an id of its own.
 */
const begin = (count: number) => beginEditing({ title: 'Sunday', themeId: null, slides: Array.from({ length: count }, blankSlide) });
const titled = (edited: EditedSlides, title: string) => withDraft(edited, { title });

test('the last hundred changes can be undone, and a change after that leaves nothing to bring back', () => {
  let edited = begin(1);
  // The history would hold 'Sunday' and '1' to '100', which is 101 drafts; the oldest is cut off.
  // Undoing thus stops at '1', and the surplus of the 150 undos changes nothing.
  for (let n = 1; n <= 101; n++) edited = titled(edited, `${n}`);
  for (let n = 0; n < 150; n++) edited = undo(edited);
  expect(edited.draft.title).toBe('1');
  edited = redo(redo(edited));
  expect(edited.draft.title).toBe('3');
  // Undoing from '3' gives '2' and leaves '3' to come back; the new title empties that list, so
  // the redo has no effect.
  expect(redo(titled(undo(edited), 'Easter')).draft.title).toBe('Easter');
  expect(edited.changed).toBe(true);
});

test('a colour that is being picked is one step', () => {
  const pick = (edited: EditedSlides, title: string) => goOnWith(edited, (now) => titled(now, title));
  // `beginStep` puts the 'Sunday' draft into the history once, and `goOnWith` keeps that history
  // through 'a', 'b' and 'c'.
  const picked = ['a', 'b', 'c'].reduce(pick, beginStep(begin(1)));
  expect(picked.draft.title).toBe('c');
  expect(undo(picked).draft.title).toBe('Sunday');
});

test('the slide on the stage stays where it can when slides come and go', () => {
  const third = chooseSlide(begin(3), 2);
  const added = withBlankSlide(third, blankSlide());
  expect(added.current).toBe(3);
  // The undo leaves three slides, so place 3 is drawn back to 2, the last.
  expect(undo(added).current).toBe(2);
  expect(withoutSlide(third, 0).current).toBe(1);
  // The copy goes in at place 1, but the number stays 2: what is kept is the place, not the slide
  // that stood there.
  expect(withSlideCopied(third, 0).current).toBe(2);
  expect(withSlideMoved(third, 2, -1)?.current).toBe(1);
  expect(withSlideMoved(third, 2, 1)).toBeNull();
  expect(withoutSlide(begin(1), 0).draft.slides).toHaveLength(1);
});

test('what is typed is kept once, however the typing ends, and only when it says something else', () => {
  const element = newText('Welcome');
  const typing = beginTyping(withNewElement(begin(1), element), element.id);
  // The same array, not merely an equal one: no step was added.
  expect(endTyping(typing).past).toBe(typing.past);
  const ended = endTyping({ ...typing, typed: { id: element.id, text: 'Welcome home' } });
  expect(endTyping(ended)).toBe(ended);
  expect(currentSlide(ended).elements).toEqual([{ ...element, text: 'Welcome home' }]);
  expect(currentSlide(undo(ended)).elements).toEqual([element]);
});

test('a change leaves all other slides the objects that they were', () => {
  const element = newText('Welcome');
  const edited = withNewElement(begin(3), element);
  const moved = withBox(edited, element.id, { ...element.box, x: 5000 });
  // The x of 5000 is held to 3840 on its way into the draft.
  expect(moved.draft.slides[0]?.elements[0]?.box.x).toBe(3840);
  expect(moved.draft.slides[1]).toBe(edited.draft.slides[1]);
  expect(moved.draft.slides[2]).toBe(edited.draft.slides[2]);
});

test('a copied slide and its elements have ids of their own', () => {
  const [slide, copy] = withSlideCopied(withNewElement(begin(1), newText('Welcome')), 0).draft.slides;
  expect(copy?.id).not.toBe(slide?.id);
  expect(copy?.elements[0]?.id).not.toBe(slide?.elements[0]?.id);
  expect(copy?.elements[0]).toMatchObject({ type: 'text', text: 'Welcome' });
});
