/*
 * Renders one entry of a share sheet as a button and runs it when pressed. A press is reported
 * first, then run with a spinner over the icon; a failure is logged and shown as a toast.
 */
import { useRef, useState } from 'react'
import { useIsMyself } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { isEntryShown } from './isEntryShown'
import styles from './ShareActionItem.module.css'
import type { ShareEntry, ShareEntryData } from './ShareEntry'
import { reportEntryClick } from './shareEvents'

const ICON_PX = 24
/** A second press in this time is a slip of the finger. */
const REST_MS = 3000

interface ShareActionItemProps {
  entry: ShareEntry
  data: ShareEntryData
}

/** One way to share, or something else to do with what is shared; nothing where it makes no sense. */
export function ShareActionItem({ entry, data }: ShareActionItemProps) {
  // Minus infinity lets the first press through, however soon after page load it comes.
  const lastPressAt = useRef(Number.NEGATIVE_INFINITY)
  const [isBusy, setIsBusy] = useState(false)
  const isOwn = useIsMyself(data.userId)
  if (!isEntryShown(entry.type, data, isOwn)) return null

  async function press() {
    const now = performance.now()
    // The time runs from the last accepted press, and a refused one does not extend it: of presses
    // at 0, 2000 and 3100 ms the second is dropped and the third runs.
    if (now - lastPressAt.current < REST_MS) return
    lastPressAt.current = now
    reportEntryClick(entry.type, data)
    setIsBusy(true)
    try {
      // Inside the try, a synchronous throw and a rejected promise end the same way, so the
      // spinner is cleared after both.
      await entry.run(data)
    } catch (error) {
      logger.error(LogCategory.RESULT, 'a share has failed', error)
      Toast.error(i18n.get('Common_Please_Retry_Toast'))
    }
    setIsBusy(false)
  }

  return (
    <button type="button" className={styles.item} aria-busy={isBusy} onClick={press}>
      <span className={styles.icon}>
        <SvgIcon icon={entry.icon} size={ICON_PX} />
        {isBusy && (
          <span className={styles.veil}>
            <Spinner size={ICON_PX} color="currentColor" />
          </span>
        )}
      </span>
      <span className={styles.label}>{entry.getLabel()}</span>
    </button>
  )
}
