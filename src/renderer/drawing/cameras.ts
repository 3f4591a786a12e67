/** A camera of this computer. */
export interface Camera {
  /** Another one for each site: the studio and every screen know it by one of their own. */
  id: string;
  /** Empty where the system has none. */
  name: string;
  device: MediaDeviceInfo;
}

/** Devices of one make have one label. From the second on they are numbered, so that the studio and the screens mean the same one. */
export function camerasOf(devices: readonly MediaDeviceInfo[]): Camera[] {
  const cameras: Camera[] = [];
  for (const device of devices) {
    const { kind, deviceId, label } = device;
    if (kind !== 'videoinput' || !deviceId) continue;
    const alike = cameras.filter((camera) => label && camera.device.label === label).length;
    cameras.push({ id: deviceId, name: alike > 0 ? `${label} (${alike + 1})` : label, device });
  }
  return cameras;
}

/** Stand for a device that has an entry of its own. */
const STAND_INS = ['default', 'communications'];
export const isDevice = ({ deviceId }: MediaDeviceInfo): boolean => !STAND_INS.includes(deviceId);

/** The id of the microphone that is built into a camera. */
export const microphoneOf = ({ groupId }: MediaDeviceInfo, devices: readonly MediaDeviceInfo[]): string | undefined =>
  devices.find((input) => input.kind === 'audioinput' && groupId && input.groupId === groupId && isDevice(input))?.deviceId;
