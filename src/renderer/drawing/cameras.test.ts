/*
 * Checks on made-up device lists how cameras are named and which microphone belongs to one.
 */
import { expect, test } from 'vitest';
import { camerasOf, microphoneOf } from './cameras.ts';

const device = (kind: MediaDeviceKind, deviceId: string, label: string, groupId = ''): MediaDeviceInfo => ({
  kind,
  deviceId,
  label,
  groupId,
  toJSON() {},
});

test('cameras of one make are told apart by the same names in the studio and on every screen', () => {
  const namesFor = (site: string) =>
    camerasOf(['Capture card', 'Webcam', 'Capture card', ''].map((label, n) => device('videoinput', `${site}-${n}`, label))).map(
      ({ name }) => name,
    );
  // Only the repeated label gets a number; an empty one stays empty.
  expect(namesFor('studio')).toEqual(['Capture card', 'Webcam', 'Capture card (2)', '']);
  expect(namesFor('screen')).toEqual(namesFor('studio'));
});

test.each([
  ['its own', 'webcam', 'built-in'],
  ['none, without a group', '', undefined],
])('a camera is heard by %s', (_what, group, heard) => {
  // `default` shares the camera's group and comes first, but must be passed over for the real
  // entry. `other` has an empty group, which must not match a camera that has none either.
  const inputs = [
    device('audioinput', 'other', 'Other', ''),
    device('audioinput', 'default', 'Default', 'webcam'),
    device('audioinput', 'built-in', 'Webcam', 'webcam'),
  ];
  expect(microphoneOf(device('videoinput', 'camera', 'Webcam', group), inputs)).toBe(heard);
});
