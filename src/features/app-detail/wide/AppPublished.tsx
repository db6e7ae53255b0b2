/*
 * Celebrates a published app with a card, confetti and a toast, and closes by itself when a
 * countdown ends. The end is fixed on mount, and the seconds left until then feed both the
 * button's text and the effect that closes. Leaving early by either button takes the same path as
 * running out of time.
 */
import { type CSSProperties, useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { throwConfetti } from '#/ui-kit/feedback/throwConfetti'
import { useTimeLeft } from '#/ui-kit/hooks/useTimeLeft'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import type { AppPublishedProps } from '../screens'
import styles from './AppPublished.module.css'

/**
 * Twice the time of the toast, so the card outlasts it.
 */
const SHOWN_MS = 3000
const TOAST_MS = 1500

const close = () => void popStack(PopupId.AppPublished)

/** An app has just been published: a moment of joy over its page, which nobody has to end. */
export function AppPublished({ cover, poster, ratio }: AppPublishedProps) {
  const { userId, userName, userImage } = useUserStore(state => state.userState)
  // The initialiser runs on mount only. Worked out in the body, the end would move on with each
  // render and the countdown would not run down.
  const [endTime] = useState(() => Date.now() + SHOWN_MS)
  const secondsLeft = useTimeLeft(endTime)
  // What `throwConfetti` returns goes to React as the clean-up. The toast call below is wrapped in
  // `void` so that its result is not taken for one.
  useEffect(() => throwConfetti('sides'), [])
  useEffect(() => void Toast.success(i18n.get('UserSettingModal_Success_Toast'), TOAST_MS), [])
  useEffect(() => {
    if (secondsLeft === 0) close()
  }, [secondsLeft])

  return (
    <div className={styles.card}>
      <div className={styles.sky} data-tone="night">
        <div className={styles.cover} style={{ '--ratio': ratio || 1 } as CSSProperties}>
          <AutoplayMedia src={cover} videoParam={{ poster, loop: true }} alt="" />
          <span className={styles.mark}>
            <SvgIcon icon="base-star-fill" size={20} />
          </span>
        </div>
        <SquareIconButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          iconColor="currentColor"
          hoverBgColor="var(--fill)"
          className={styles.close}
          onClick={close}
        />
      </div>
      <UserAvatar size={64} userId={userId} name={userName} imageSrc={userImage} className={styles.creator} />
      <h1>{i18n.get('Publish_Successful_Title')} 🎉</h1>
      <p>{i18n.get('Publish_Successful_Describe')}</p>
      <Button type="secondary" className={styles.button} onClick={close}>
        {i18n.get('Publish_Successful_Close')} <bdi>({secondsLeft}s)</bdi>
      </Button>
    </div>
  )
}
