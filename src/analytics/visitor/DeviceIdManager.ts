import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { onPlayReferrer } from './onPlayReferrer'

/** A host that stays silent must not keep the guest from signing in at a later try. */
const HOST_ANSWER_LIMIT_MS = 10_000
const LOGIN_TRIES = 3

declare global {
  interface Window {
    /** Runs while the start-up waits for the device id. */
    deviceIdTimeout?: ReturnType<typeof setTimeout>
  }
}

type Availability = { isAvailable: boolean; deviceId: string }

/** Nothing until the storage has been read. */
let known: Availability | undefined
let triesLeft = LOGIN_TRIES
let hasLoggedIn = false

function readStored(): Availability {
  try {
    return { isAvailable: true, deviceId: localStorage.getItem(STORAGE_KEYS.DEVICE_ID) ?? '' }
  } catch {
    return { isAvailable: false, deviceId: '' }
  }
}

function current(): Availability {
  if (!platform.isInApp) return { isAvailable: false, deviceId: '' }
  known ??= readStored()
  return known
}

export function saveDeviceId(deviceId: string): void {
  keepText(localStorage, STORAGE_KEYS.DEVICE_ID, deviceId)
  known = { isAvailable: true, deviceId }
}

/** The host answers by `window.setDeviceId` or `window.setDeviceIdFailed`. */
export function callHostForDeviceId(): void {
  try {
    hostBridge.getDeviceId?.('setDeviceId', 'setDeviceIdFailed')
  } catch {
    // Older hosts refuse a second name.
    hostBridge.getDeviceId?.('setDeviceId')
  }
}

/** The host's answer, or nothing when it did not come in time; a late id is kept all the same. */
function fetchDeviceIdFromNative(): Promise<string | undefined> {
  return new Promise(resolve => {
    setTimeout(resolve, HOST_ANSWER_LIMIT_MS)
    window.setDeviceId = deviceId => {
      if (deviceId) saveDeviceId(deviceId)
      window.setDeviceId = saveDeviceId
      clearTimeout(window.deviceIdTimeout)
      resolve(deviceId)
    }
    callHostForDeviceId()
  })
}

/** The id that the host app has for this device. A visitor who is not signed in becomes a guest by it. */
export const DeviceIdManager = {
  /** True in the host app until its storage or the host fails: an id may still have to be asked for. */
  get isAvailable(): boolean {
    return current().isAvailable
  },
  /** Empty in a browser and until the id is known. */
  get deviceId(): string {
    return current().deviceId
  },
  get canTryLogin(): boolean {
    return triesLeft > 0 && !hasLoggedIn
  },

  /** Asks the host when no id is known. */
  async asyncCheckAvailability(): Promise<Availability> {
    const { isAvailable, deviceId } = current()
    if (!isAvailable || deviceId) return { isAvailable, deviceId }
    try {
      const answer = await fetchDeviceIdFromNative()
      if (answer === undefined) return { isAvailable: false, deviceId: '' }
      known = { isAvailable: answer !== '', deviceId: answer }
    } catch {
      known = { isAvailable: false, deviceId: '' }
    }
    return known
  },

  /** Asks the host for the install referrer; empty when it has none or stays silent. */
  asyncGetGooglePlayReferrer(): Promise<string> {
    const { getGooglePlayReferrer } = hostBridge
    if (!getGooglePlayReferrer) return Promise.resolve('')
    return new Promise(resolve => {
      setTimeout(resolve, HOST_ANSWER_LIMIT_MS, '')
      window.asyncSetGooglePlayReferrer = referrer => {
        void onPlayReferrer(referrer)
        resolve(referrer)
      }
      getGooglePlayReferrer('asyncSetGooglePlayReferrer')
    })
  },

  /** Uses up one of the tries of this page life. */
  setRetryLogin(): void {
    triesLeft = Math.max(0, triesLeft - 1)
  },
  setLoginSuccess(isSuccess = true): void {
    hasLoggedIn = isSuccess
  },
}
