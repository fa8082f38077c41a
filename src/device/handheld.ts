/*
 * Gathers the Capacitor plug-ins for the system bars, back button, keyboard and exit behind one
 * object. Calls go straight through, and what a plug-in returns is handed on, so a caller can
 * remove a listener with it.
 */
import { App } from '@capacitor/app';
import { Keyboard } from '@capacitor/keyboard';
import { SplashScreen } from '@capacitor/splash-screen';
import { StatusBar } from '@capacitor/status-bar';

/** What an Android device has around the app. A browser never loads this. */
export const handheld = {
  hideStatusBar: () => StatusBar.hide(),
  hideSplashScreen: () => SplashScreen.hide(),
  onBackButton: (press: () => unknown) => App.addListener('backButton', press),
  onKeyboardOpened: (handle: (height: number) => void) =>
    Keyboard.addListener('keyboardDidShow', ({ keyboardHeight }) => handle(keyboardHeight)),
  onKeyboardClosed: (handle: () => void) => Keyboard.addListener('keyboardDidHide', handle),
  exit: () => App.exitApp(),
};
