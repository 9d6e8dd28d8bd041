/*
 * Builds a native host out of what a web page can do by itself. Abilities that the browser has,
 * such as clipboard and camera, go to the web platform; others reject, do nothing or answer that
 * nothing is there, so callers need no check for a browser before these calls. The optional parts
 * `view`, `secrets` and `bluetooth` are left out, and callers have to test for them.
 */
import type { LiveCamera, NativeHost, PermissionState, SystemInfo } from './host'

/**
 * Returns a function, so that the rejected promise arises at the call. Made while the host is
 * built, it would be reported as unhandled.
 */
const unavailable = (what: string) => () => Promise.reject(new Error(`${what} is not available here`))

/**
 * Read at each call, so a resized window gives its new size. The safe area is the whole window, as
 * no status bar takes space.
 */
function systemInfo(): SystemInfo {
  const { innerWidth: width, innerHeight: height, devicePixelRatio } = window
  return {
    platform: 'web',
    brand: '',
    model: '',
    system: '',
    appVersion: '1.0.0',
    pixelRatio: devicePixelRatio || 1,
    screenWidth: width,
    screenHeight: height,
    statusBarHeight: 0,
    safeArea: { top: 0, right: width, bottom: height, left: 0, width, height },
  }
}

/**
 * Nobody is asked here: a refusal shows only when the operation itself fails, as `getUserMedia`
 * does.
 */
const granted = (): Promise<PermissionState> => Promise.resolve('granted')

async function openCamera(camera: 'back' | 'front'): Promise<LiveCamera> {
  const facingMode = camera === 'back' ? 'environment' : 'user'
  const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode } })
  const [track] = stream.getVideoTracks()
  return {
    stream,
    // The cast is needed because TypeScript's own type for constraints doesn't know `torch`.
    light: isOn => track!.applyConstraints({ advanced: [{ torch: isOn } as MediaTrackConstraintSet] }),
    close: () => track!.stop(),
  }
}

/** What a browser can do by itself: enough to open the application, nothing that needs a phone. */
export function browserHost(): NativeHost {
  return {
    launch: { query: {}, extraData: {} },
    sendEvent() {},
    onEvent: () => () => {},
    onVisibility(receiver) {
      // Kept in a constant, because removing a listener takes the very function that was added.
      const listener = () => receiver(document.visibilityState === 'visible')
      document.addEventListener('visibilitychange', listener)
      return () => document.removeEventListener('visibilitychange', listener)
    },
    plugin: () => undefined,
    restart: () => location.reload(),
    quit() {},
    installPackage: unavailable('Installing a package'),
    device: {
      systemInfo,
      // `onLine` tells whether there is a network but not of which kind.
      networkType: () => Promise.resolve(navigator.onLine ? 'unknown' : 'none'),
      permissionState: granted,
      requestPermission: granted,
      openSettings() {},
      lockOrientation() {},
      setFullScreen() {},
      writeClipboard: text => navigator.clipboard.writeText(text),
      readClipboard: () => navigator.clipboard.readText(),
      // Unencoded, a "#" would begin the fragment of the address: "*100#" becomes "*100%23".
      call: phoneNumber => void window.open(`tel:${encodeURIComponent(phoneNumber)}`),
      openAddress: address => void window.open(address, '_blank', 'noopener'),
      chooseImages: unavailable('Choosing pictures'),
      chooseVideo: unavailable('Choosing videos'),
      compressImage: unavailable('Compressing pictures'),
      compressVideo: unavailable('Compressing videos'),
      previewImages() {},
      openCamera,
      position: unavailable('The position'),
      showMap: () => () => {},
      chooseLocation: unavailable('The map'),
      wifi: unavailable('The Wi-Fi information'),
      pay: unavailable('Payment'),
      share: unavailable('Sharing'),
    },
    downloads: {
      save: unavailable('The downloads folder'),
      open: unavailable('The downloads folder'),
    },
    documents: {
      root: '',
      exists: () => Promise.resolve(false),
      remove: () => Promise.resolve(),
      move: unavailable('The documents folder'),
      download: unavailable('The documents folder'),
      read: unavailable('The documents folder'),
    },
  }
}
