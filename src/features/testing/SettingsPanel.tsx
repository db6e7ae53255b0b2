/*
 * Lets a tester change what the client goes by: the channel for everyone, and inside the app also
 * the origin, ad group, referrer, version, prices, device and remix state. Depending on the row, a
 * change goes to localStorage, to a store or to the guest-account API. Origin and ad group also
 * call `restart` once they are stored.
 */
import { type ReactNode, useState } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { DeviceIdManager, saveDeviceId } from '#/analytics/visitor/DeviceIdManager'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { touristAccountApi } from '#/foundation/api/accountApi'
import type { Reply } from '#/foundation/api/reply'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { brandConfig } from '#/foundation/config/brandConfig'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { Switch } from '#/ui-kit/controls/Switch'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { restart } from './restart'
import { writeSamplePrices } from './samplePrices'
import { say } from './say'
import styles from './TestTool.module.css'

/**
 * Only a hint in the empty version field; it is not written to storage.
 */
const FIRST_VERSION = '0.0.4'
const DEVICE_ID_CHARS = 11

/**
 * The select works with text keys, so the origins become strings here and `setChannel` turns them
 * back into numbers.
 */
const CHANNELS = [
  { key: String(UserOrigin.META_ORIGIN_USER), label: 'Meta (广告)' },
  { key: String(UserOrigin.SEO_ORIGIN_USER), label: 'SEO (H5)' },
  { key: String(UserOrigin.SHARE_ORIGIN_USER), label: 'Share' },
  { key: String(UserOrigin.OTHER_USER), label: 'Other' },
  { key: String(UserOrigin.GOOGLE_ORIGIN_USER), label: 'Google' },
]
const ORIGINS = Object.entries(AppOrigin).map(([name, key]) => ({ key, label: `${name} (${key})` }))

/** What the page believes of the user, the device and the store. */
export function SettingsPanel() {
  const userType = useUserOriginStore(state => state.userType)

  function setChannel(key: string) {
    // The choice is written twice: storage outlives a reload, and the store changes the page that
    // is running now.
    localStorage.setItem(STORAGE_KEYS.USER_TYPE_FOR_TEST, key)
    useUserOriginStore.getState().setUserType(Number(key))
    Toast.success(say('channelSet'))
  }

  return (
    <section className={styles.panel}>
      <Row title={say('version')}>{window.version || say('unknown')}</Row>
      <Row title={say('channel')}>
        <Select
          aria-label={say('channel')}
          options={CHANNELS}
          value={String(userType)}
          onChange={setChannel}
        />
      </Row>
      {platform.isInApp && <HostSettings />}
    </section>
  )
}

const Row = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className={styles.row}>
    <span>{title}</span>
    {children}
  </div>
)

/** The rest is asked for in the app only. */
function HostSettings() {
  // A copy of the manager's id, taken on mount. `makeDevice` has to update it as well, or the row
  // would go on offering to write an id.
  const [deviceId, setDeviceId] = useState(() => DeviceIdManager.deviceId)
  const isRemixKnown = useUserBehaviorStore(state => state.isRemixBootFinish)
  // Storage may hold text that is no origin, so only a listed key is taken, and the brand's own
  // origin stands in otherwise. There is no setter, because `setOrigin` stores the choice and
  // calls `restart` instead of drawing again.
  const [origin] = useState(() => {
    const stored = localStorage.getItem(STORAGE_KEYS.APP_ORIGIN_FOR_TEST)
    return ORIGINS.find(({ key }) => key === stored)?.key ?? (brandConfig.appOrigin as AppOrigin)
  })

  function setOrigin(key: AppOrigin) {
    // Stored before `restart` is called, so that the new origin is in place by then.
    localStorage.setItem(STORAGE_KEYS.APP_ORIGIN_FOR_TEST, key)
    restart(say('originSet'))
  }

  // Its button shows only while there is no device id, so this row does not replace an id that
  // exists.
  function makeDevice() {
    // A UUID without its dashes has 32 hex digits, of which the first 11 are kept: one that begins
    // `3f2b8c1e-9d47` becomes `3f2b8c1e9d4`.
    const id = crypto.randomUUID().replaceAll('-', '').slice(0, DEVICE_ID_CHARS)
    saveDeviceId(id)
    setDeviceId(id)
    Toast.success(say('deviceWritten'))
  }

  return (
    <>
      <Row title={say('origin')}>
        <Select aria-label={say('origin')} options={ORIGINS} value={origin} onChange={setOrigin} />
      </Row>
      <Row title={say('adGroup')}>
        <StoredText
          name={say('adGroup')}
          storageKey={STORAGE_KEYS.AEO_ID}
          onStored={() => restart(say('adGroupSet'))}
        />
      </Row>
      <Row title={say('referrer')}>
        <StoredText name={say('referrer')} storageKey={STORAGE_KEYS.GOOGLE_PLAY_REFERRER} />
      </Row>
      <Row title={say('appVersion')}>
        <StoredText
          name={say('appVersion')}
          storageKey={STORAGE_KEYS.APP_VERSION}
          placeholder={FIRST_VERSION}
        />
      </Row>
      <Row title={say('prices')}>
        <Button
          type="secondary"
          onClick={() => {
            writeSamplePrices()
            Toast.success(say('pricesWritten'))
          }}
        >
          {say('writePrices')}
        </Button>
      </Row>
      <Row title={say('device')}>
        {deviceId ? (
          <TextInput disabled value={deviceId} aria-label={say('device')} />
        ) : (
          <Button type="secondary" onClick={makeDevice}>
            {say('writeDevice')}
          </Button>
        )}
      </Row>
      {deviceId && (
        <>
          <Row title={say('unbind')}>
            <Button
              type="outline"
              onClick={() => tell(touristAccountApi.unbindTouristLogin(deviceId), 'unbound', 'unbindFailed')}
            >
              {say('unbindAction')}
            </Button>
          </Row>
          <Row title={say('guest')}>
            <Button
              type="danger"
              onClick={() =>
                tell(touristAccountApi.deleteTouristAccount(deviceId), 'guestDeleted', 'guestFailed')
              }
            >
              {say('deleteGuest')}
            </Button>
          </Row>
        </>
      )}
      <Row title={say('newToRemix')}>
        <Switch
          aria-label={say('newToRemix')}
          checked={!isRemixKnown}
          onChange={isNew => {
            // The switch asks the opposite of what the store keeps. On means new to remix, so the
            // flag is negated both when it is read and when it is set.
            useUserBehaviorStore.getState().setIsRemixBootFinish(!isNew)
            Toast.success(say('done'))
          }}
        />
      </Row>
    </>
  )
}

/** Answers once the server has. */
async function tell(reply: Reply, success: Parameters<typeof say>[0], failure: Parameters<typeof say>[0]) {
  // A rejected request and a reply with a code other than 0 both count as failure. The rejection
  // ends here, so the click handlers can drop the promise without a catch.
  const isDone = await reply.then(
    ({ code }) => code === 0,
    () => false,
  )
  if (isDone) Toast.success(say(success))
  else Toast.error(say(failure))
}

interface StoredTextProps {
  name: string
  /**
   * Fields with the same key share one value in storage, but each shows what it read on mount.
   */
  storageKey: string
  placeholder?: string
  /**
   * Runs after the text is in storage, so it can rely on the new value being there.
   */
  onStored?: () => void
}

/** A text that the client reads from its storage. */
function StoredText({ name, storageKey, placeholder, onStored }: StoredTextProps) {
  // Read once, on mount; a key that was never set shows as an empty field.
  const [text, setText] = useState(() => localStorage.getItem(storageKey) ?? '')
  return (
    <TextInput
      value={text}
      aria-label={name}
      placeholder={placeholder}
      onChange={({ target }) => {
        setText(target.value)
        // Written on each change, with no button to confirm. Clearing the field stores an empty
        // text and does not remove the key.
        localStorage.setItem(storageKey, target.value)
        onStored?.()
      }}
    />
  )
}
