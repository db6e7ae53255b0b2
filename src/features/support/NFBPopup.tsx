/*
 * Places a small bubble beside a touched point and lets the user say why an app is not for them.
 * The bubble is drawn hidden first, measured, and then shown above or below the finger. A tap on a
 * reason sends it at once. Success closes the popup and may announce that the app is hidden, while
 * a failure leaves it open for another try.
 */
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import type { Publication } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { PartToast, Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { SheetRow } from '#/ui-kit/feedback/SheetRow'
import {
  FEEDBACK_REASONS,
  type FeedbackReason,
  HIDE_APP_TYPE,
  sendNegativeFeedback,
} from './model/negativeFeedback'
import styles from './NFBPopup.module.css'

/**
 * The gap kept between the touched point and the bubble, above as well as below.
 */
const FINGER_PX = 29
const MARGIN_PX = 16

export interface NFBPopupProps {
  /** Where the finger rests. */
  left: number
  top: number
  data: Pick<Publication, 'id' | 'user'> & { resource: Pick<Publication['resource'], 'id'> }
}

/** Beside the finger that rests on an app: it isn't for the user, and why. */
export function NFBPopup({ left, top, data }: NFBPopupProps) {
  const boxRef = useRef<HTMLElement>(null)
  // Undefined until the bubble has been measured, which keeps it invisible at 0, 0 for the first
  // pass.
  const [place, setPlace] = useState<{ left: number; top: number; isAbove: boolean }>()
  const [sending, setSending] = useState<FeedbackReason>()

  // A layout effect runs before the browser paints, so the unplaced bubble is never seen.
  useLayoutEffect(() => {
    const { offsetWidth: width = 0, offsetHeight: height = 0 } = boxRef.current ?? {}
    // With a window 800 high, a touch at 700 and a bubble of 150, 700 + 29 + 150 + 16 = 895
    // doesn't fit, so it goes above, at 700 - 29 - 150 = 521.
    const isAbove = top + FINGER_PX + height + MARGIN_PX > window.innerHeight
    // Centred on the finger, then held inside the margins: in a window 400 wide, a bubble of 200
    // touched at 380 would start at 280 but is held at 184. `--finger` is then 196, the finger's
    // distance from the bubble's left edge.
    setPlace({
      left: Math.min(window.innerWidth - width - MARGIN_PX, Math.max(MARGIN_PX, left - width / 2)),
      top: isAbove ? top - FINGER_PX - height : top + FINGER_PX,
      isAbove,
    })
  }, [left, top])

  async function choose(reason: FeedbackReason) {
    if (sending) return
    setSending(reason)
    const { feedbackType } = reason
    // A rejected request becomes an ordinary value here, so the one check of `code` below covers
    // refusals, network errors and an empty reply alike.
    const reply = await sendNegativeFeedback({
      type: ReportResourceType.App,
      resourceId: data.resource.id,
      authorId: data.user.userId,
      feedbackType,
    }).catch((error: unknown) => error)
    // Cleared before the reply is judged, so that after a failure another tap is accepted.
    setSending(undefined)
    if ((reply as { code?: number } | undefined)?.code !== 0) {
      Toast.error(errorText(reply))
      return
    }
    void popStack(PopupId.NFBPopup)
    const isHidden = feedbackType === HIDE_APP_TYPE
    PartToast.toast(i18n.get(isHidden ? 'Feedback_Success_Toast2' : 'Feedback_Success_Toast1'))
    // The event carries the publication's id, while the request above names the resource's id.
    if (isHidden) contentEvents.emit('appHidden', { appId: data.id })
  }

  return (
    <section
      ref={boxRef}
      className={styles.bubble}
      data-above={place?.isAbove || undefined}
      style={
        {
          left: place?.left ?? 0,
          top: place?.top ?? 0,
          visibility: place ? undefined : 'hidden',
          '--finger': `${left - (place?.left ?? 0)}px`,
        } as CSSProperties
      }
    >
      <h2 hidden>{i18n.get('Feedback_No_Interested')}</h2>
      {FEEDBACK_REASONS[0].map(reason => (
        <SheetRow
          key={reason.feedbackType}
          icon={reason.icon}
          title={reason.title()}
          onClick={() => void choose(reason)}
        />
      ))}
    </section>
  )
}
