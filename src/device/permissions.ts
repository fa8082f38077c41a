import { Capacitor, registerPlugin } from '@capacitor/core';
import { Device } from '@capacitor/device';

type Group = 'location' | 'bluetooth';
type Answer = Record<Group, 'granted' | 'denied' | 'prompt' | 'prompt-with-rationale'>;

interface DevicePermissions {
  checkPermissions(): Promise<Answer>;
  requestPermissions(options: { permissions: Group[] }): Promise<Answer>;
}

const plugin = registerPlugin<DevicePermissions>('DevicePermissions');

/** Asks for what scanners and printers need, unless all is granted. Nothing depends on the answer: the log is for developers. */
export async function requestPermissions(): Promise<void> {
  if (!Capacitor.isPluginAvailable('DevicePermissions')) return console.debug('Permissions plugin not available');
  try {
    const { osVersion } = await Device.getInfo();
    // Bluetooth has permissions of its own since Android 12.
    const permissions: Group[] = parseInt(osVersion) >= 12 ? ['location', 'bluetooth'] : ['location'];
    const answer = await plugin.checkPermissions();
    if (permissions.every((group) => answer[group] === 'granted')) return console.debug('All permissions already granted');
    await plugin.requestPermissions({ permissions }).then(
      (granted) => console.debug('Permissions granted:', granted),
      (error) => console.debug('Permissions error:', error),
    );
  } catch (error) {
    console.debug('Permission check error:', error);
  }
}
