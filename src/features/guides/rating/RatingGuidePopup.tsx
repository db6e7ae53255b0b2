/*
 * Lets the user pick one to five stars and changes the face, the prompt and the button to match.
 * Five stars lead to the store page; fewer get a thank-you toast, and the number goes into a log
 * event. The choice lives in one state value, where 0 means that nothing is chosen yet. Sending
 * and dismissing are logged differently, but both end in the same pop.
 */
import { type SyntheticEvent, useState } from 'react'
import { loggingEvent } from '#/analytics/loggingEvent'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import curious from '#brand/Pemby_Comment_Empty.svg?url&no-inline'
import happy from '#brand/Pemby_Liked_Empty.svg?url&no-inline'
import unplugged from '#brand/Pemby_Network_Error.svg?url&no-inline'
import winking from '#brand/Pemby_Post_Empty.svg?url&no-inline'
import sorry from '#brand/Pemby_Task_Fail.svg?url&no-inline'
import lost from '#brand/Pemby_Topic_Not_Found.svg?url&no-inline'
import { openStorePage } from './openStorePage'
import { RatingClose } from './RatingClose'
import styles from './rating.module.css'

const BEST = 5
/**
 * Each star is lit while its number is at most the rating, so a rating of 3 lights 1, 2 and 3.
 */
const STARS = [1, 2, 3, 4, BEST]

/** By the number of stars. Without any, nothing has been chosen yet. */
const FACES = [curious, sorry, unplugged, lost, winking, happy]
/**
 * Indexed by the rating like FACES, so both need six entries, 0 to 5. One to three stars share a
 * prompt.
 */
const PROMPTS: TextKey[] = [
  'Rate_Initial_Prompt',
  'Rate_Onestars_Prompt',
  'Rate_Onestars_Prompt',
  'Rate_Onestars_Prompt',
  'Rate_Fourstars_Prompt',
  'Rate_Fivestars_Prompt',
]

const close = () => void popStack(PopupId.RatingGuidePopup)

/** Asks how somebody likes the app. */
export function RatingGuidePopup() {
  const [rating, setRating] = useState(0)
  const isBest = rating === BEST
  // Serves both change and click. The slider already stands at 1, so a tap on the first star
  // changes nothing and fires no change event; the click still reads the 1.
  const readRating = ({ currentTarget }: SyntheticEvent<HTMLInputElement>) =>
    setRating(Number(currentTarget.value))

  // Can't run at 0, since the button is disabled until a star is chosen.
  function send() {
    if (isBest) {
      openStorePage()
      loggingEvent('rate_popup_click_gotogoogle')
    } else {
      Toast.success(i18n.get('Rate_Feedback_Toast'))
      loggingEvent('rate_popup_click_submit', { rate: rating })
    }
    close()
  }

  function dismiss() {
    loggingEvent('rate_popup_close')
    close()
  }

  return (
    <DialogContent
      className={styles.guide}
      picture={
        <>
          <img src={FACES[rating]} alt="" className={styles.face} />
          <RatingClose onClick={dismiss} />
        </>
      }
      title={i18n.get(PROMPTS[rating])}
      actions={
        <Button type="outline" size="large" block disabled={rating === 0} onClick={send}>
          {i18n.get(isBest ? 'Rate_Button_Googleplay' : 'Rate_Button_Submit')}
        </Button>
      }
    >
      <div className={styles.stars}>
        {STARS.map(star => (
          <SvgIcon
            key={star}
            icon="base-star-fill"
            size={36}
            className={star <= rating ? styles.lit : undefined}
          />
        ))}
        {/* Lies over the stars unseen: taps, fingers that slide and arrow keys all choose. */}
        <input
          type="range"
          min={1}
          max={BEST}
          defaultValue={1}
          aria-label={i18n.get('Rate_Initial_Prompt')}
          onChange={readRating}
          onClick={readRating}
        />
      </div>
    </DialogContent>
  )
}
