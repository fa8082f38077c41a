import { Haptics } from '@capacitor/haptics';

/** For a hand that holds the device while the eyes are on the goods. What can't vibrate stays still. */
export const vibrate = (duration = 300): Promise<void> => Haptics.vibrate({ duration }).catch(() => undefined);
