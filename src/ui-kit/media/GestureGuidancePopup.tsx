/*
 * Draws a swipe hint as one button that holds a small scene and a text. The type picks the text
 * and the motion class from one table, and a press closes the popup through the popup stack by its
 * id.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popupStackRef } from '#/foundation/popupStackRef'
import { classNames } from '#/ui-kit/classNames'
import styles from './GestureGuidancePopup.module.css'

const GUIDES = {
  task: { textKey: 'Result_Gesture_Guidance', motion: styles.sideways },
  faceswap: { textKey: 'UploadGuide_Swipe_SeeMore', motion: styles.upwards },
  appDetailFeeds: { textKey: 'AppDetailFeeds_Gesture_Guidance', motion: styles.isStill },
} as const

export type GestureGuideType = keyof typeof GUIDES

/** Shows once how to swipe to the next one. The first touch closes it. */
export function GestureGuidancePopup({ type = 'faceswap' }: { type?: GestureGuideType }) {
  const { textKey, motion } = GUIDES[type]
  // Pointer down makes the popup go before the finger lifts; click is there for the keyboard,
  // which sends no pointer events. One tap may run it twice if the button is still there when the
  // click arrives.
  const close = () => popupStackRef.close(PopupId.GestureGuidancePopup)
  return (
    <>
      <h2 hidden>{i18n.get(textKey)}</h2>
      <button type="button" className={styles.guide} onPointerDown={close} onClick={close}>
        <span className={classNames(styles.scene, motion)} aria-hidden>
          <span className={styles.card} />
          <span className={styles.finger} />
        </span>
        <span className={styles.text}>{i18n.get(textKey)}</span>
      </button>
    </>
  )
}
