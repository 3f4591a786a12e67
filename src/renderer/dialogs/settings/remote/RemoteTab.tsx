import { FollowSection } from './FollowSection.tsx';
import { PairedDevices } from './PairedDevices.tsx';
import { RemoteSection } from './RemoteSection.tsx';

/** How phones and control apps reach this computer, and which other one it follows. */
export const RemoteTab = () => (
  <>
    <RemoteSection />
    <PairedDevices />
    <FollowSection />
  </>
);
