/*
 * Puts a floating button on the page that opens and closes a drawer with test settings, and starts
 * the key watcher that can do the same. Button and keys meet in one `toggle`: the button calls it
 * directly, the watcher through a window event. The watcher runs even while the tool is disabled,
 * because the keys are also the way to switch it on. Leaving removes the stored flag and reloads
 * the page.
 */
import { useEffect } from 'react'
import { useGreenVersionStore } from '#/analytics/visitor/useGreenVersionStore'
import { env } from '#/foundation/config/env'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { restart } from '../restart'
import { say } from '../say'
import styles from './WebTestTool.module.css'
import { TOGGLE_EVENT, watchKeySequence } from './watchKeySequence'

const close = () => void popStack(PopupId.PlainDrawer)

/**
 * The popup stack is asked each time instead of keeping a flag here, so the next toggle is still
 * right after the drawer was closed in another way.
 */
function toggle(): void {
  if (isPopupOpen(PopupId.PlainDrawer)) close()
  else openStack(PopupId.PlainDrawer, { content: Panel })
}

/** For testers of wide windows: a sequence of keys brings a button, which shows the other side of the contents. */
export default function WebTestTool() {
  // The watcher returns its own undo, which React runs as the cleanup on unmount.
  useEffect(watchKeySequence, [])
  useEffect(() => {
    // Without the tool nobody answers the event, and the component draws nothing.
    if (!env.webDevToolEnabled) return
    window.addEventListener(TOGGLE_EVENT, toggle)
    return () => window.removeEventListener(TOGGLE_EVENT, toggle)
  }, [])
  return (
    env.webDevToolEnabled && (
      <button type="button" className={styles.entry} aria-label={say('openWebTool')} onClick={toggle}>
        <SvgIcon icon="base-control" size={20} />
      </button>
    )
  )
}

function Panel() {
  const isGreen = useGreenVersionStore(state => state.isGreenVersion)
  const versions = [
    { key: 'green', label: say('green') },
    { key: 'normal', label: say('notGreen') },
  ]

  // Only the exact value `green` turns the version on; any other turns it off.
  function choose(version: string) {
    useGreenVersionStore.getState().setIsGreenVersion(version === 'green')
    Toast.success(say(version === 'green' ? 'greenSet' : 'notGreenSet'))
  }

  function leave() {
    // Must come before the restart, since the reloaded page would otherwise still find the flag.
    localStorage.removeItem(STORAGE_KEYS.OPEN_WEB_DEV_TOOL)
    restart(say('webToolOff'))
  }

  return (
    <section className={styles.panel}>
      <h2 className={styles.title}>{say('webTool')}</h2>
      <p className={styles.hint}>{say('webToolKeys')}</p>
      <p className={styles.row}>
        {say('version')}
        <span>{window.version || say('unknown')}</span>
      </p>
      <div className={styles.row}>
        {say('contents')}
        <div className={styles.choice}>
          <Select
            aria-label={say('contents')}
            options={versions}
            value={isGreen ? 'green' : 'normal'}
            onChange={choose}
          />
        </div>
      </div>
      <footer className={styles.foot}>
        <Button type="function" onClick={close}>
          {say('close')}
        </Button>
        <Button type="danger" onClick={leave}>
          {say('leaveWebTool')}
        </Button>
      </footer>
    </section>
  )
}
