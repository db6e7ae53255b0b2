/*
 * Holds the buttons at the foot of the editor. Their set follows from the draft: a single one for
 * trying at first, and one for publishing beside it once there are works. tryApp reports the tap,
 * then does nothing while a picture is changing, opens the form if the draft is ready, or else
 * reminds the user what to change. The reminder stays for three seconds and brings the editable
 * part into view.
 */
import { useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { publishObstacle } from '#/domain/build/publishObstacle'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { appFacts, filterFacts } from '../remixFacts'
import { isChangingPicture } from './isChangingPicture'
import styles from './TryBar.module.css'

const REMINDER_MS = 3000

interface TryBarProps {
  origin?: string
  /** Something that was opened here has closed again: what came of it stands at the lower end of the page. */
  onReturn: () => void
}

/** Trying the app and, once there is a result, publishing it. */
export function TryBar({ origin, onReturn }: TryBarProps) {
  const draft = useFormDraft()
  const items = useFormDraft(state => state.content)
  const obstacle = useFormDraft(publishObstacle)
  const isBusy = useFormDraft(isChangingPicture)
  const [isReminding, setIsReminding] = useState(false)
  // 0 stands for no timer yet, and clearing it does nothing.
  const timer = useRef(0)
  const isModified = obstacle !== 'copy'
  // Without a videoGen item the prompt is undefined, which is not '', so a changed copy is ready;
  // with an empty video prompt it is not.
  const isReady = isModified && findItem(items, 'videoGen')?.prompt !== ''
  // Other obstacles to publishing still leave both buttons in place.
  const hasWorks = isModified && obstacle !== 'empty' && obstacle !== 'noWorks'

  // The timer must not outlive the bar, whose state it sets.
  useEffect(() => () => clearTimeout(timer.current), [])

  function remind() {
    // One timer at a time: more taps neither prolong the reminder nor leave a second timer that
    // the cleanup wouldn't know of.
    if (isReminding) return
    setIsReminding(true)
    // EditArea marks its middle section with this attribute; if it were renamed there, the
    // scrolling would stop without an error.
    const yours = document.querySelector('[data-guide="yours"]')
    yours?.scrollIntoView({ block: 'nearest', behavior: smoothScroll() })
    timer.current = window.setTimeout(() => setIsReminding(false), REMINDER_MS)
  }

  function tryApp() {
    const facts = appFacts(draft)
    tracker.action.generate_intention({
      app_id: facts.app_id,
      object_type: 'image',
      generate_location: 'create',
      origin: 'remix',
      ability_name: IMAGE_ABILITY,
    })
    if (hasWorks) {
      tracker.action.try_click(facts)
    } else {
      const kind = items.some(({ type, isLock }) => type === 'videoGen' && isLock) ? 'video' : 'image'
      const state = isBusy || !isModified ? 'disabled' : 'clickable'
      tracker.action.tryyourfilter_click({ ...facts, type: `${kind}_filter_try_${state}` })
    }
    // Checked after the events, so that a tap which leads nowhere is counted as well.
    if (isBusy) return
    if (isReady) openStack(PopupId.RemixFormPopup, { draft, origin, onClose: onReturn })
    else remind()
  }

  function publish() {
    tracker.action.publish_pop_show({ ...filterFacts(draft), origin: 'edit_publish' })
    openStack(PopupId.RemixPublish, { draft, origin })
  }

  return (
    <footer data-guide="try" data-reminding={isReminding} className={styles.bar}>
      <p role="status" className={styles.reminder}>
        {isReminding && <span className={styles.tip}>{i18n.get(reminderFor(items))}</span>}
      </p>
      {hasWorks ? (
        <>
          <Button type="outline" size="large" disabled={isBusy} className={styles.half} onClick={tryApp}>
            {i18n.get('Remix_Edit_Try')}
          </Button>
          <Button type="secondary" size="large" disabled={isBusy} className={styles.half} onClick={publish}>
            {i18n.get('Build_BuildPage_Publish_Action')}
          </Button>
        </>
      ) : (
        <Button size="large" block disabled={isBusy || !isReady} interactiveDisabled onClick={tryApp}>
          {i18n.get('Remix_Try_App')}
        </Button>
      )}
    </footer>
  )
}

function reminderFor(items: FormItem[]): TextKey {
  // Without a locked picture the text is the one about video. With one, it depends on the prompt:
  // some text gives the reminder for picture or prompt, an empty or absent one that for the
  // picture alone.
  const hasPicture = items.some(({ type, isLock }) => isLock && (type === 'cnet' || type === 'groupPhoto'))
  if (!hasPicture) return 'Remix_Video_Reminder'
  return findItem(items, 'description')?.text
    ? 'Remix_Unmodified_ImaOrPrompt_Reminder'
    : 'Remix_Unmodified_Image_Reminder'
}
