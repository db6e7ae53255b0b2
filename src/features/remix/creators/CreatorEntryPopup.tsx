/*
 * Invites the user to the creator center and offers two answers, both of which close the popup and
 * then load the user's behavior data again. Accepting also opens the center, while declining shows
 * a short toast.
 */
import { useEffect } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import painting from '#brand/Pemby_Task_Empty.svg?url&no-inline'
import { BenefitList } from './BenefitList'
import styles from './invitations.module.css'
import { isNewcomer } from './isNewcomer'

/**
 * These text keys serve as React keys in the list, too, so each may stand here only once.
 */
const LINES = [
  'Creator_Onboarding_Popup_Text1',
  'Creator_Onboarding_Popup_Text2',
  'Creator_Onboarding_Popup_Text3',
] as const

/**
 * Waits for the popup to be gone before loading, so the refreshed data can't change anything
 * beneath it while it is still closing.
 */
async function leave(): Promise<void> {
  await popStack(PopupId.CreatorEntryPopup)
  // The server has counted the answer by now: nobody is asked twice.
  void useUserBehaviorStore.getState().initUserBehaviorData()
}

/**
 * Nothing waits for leave here, but it runs up to its first await at once: popStack is called
 * before openStack.
 */
function look(): void {
  tracker.action.creator_onboarding_popup_viewclick({})
  void leave()
  openStack(PopupId.CreatorCenter)
}

function decline(): void {
  tracker.action.creator_onboarding_popup_notnowclick({})
  void leave()
  Toast.info(i18n.get('Creator_Onboarding_Popup_Close'))
}

/** Shows the way to the creator center, once. */
export function CreatorEntryPopup() {
  // Only the title depends on this; benefits and buttons are the same for everybody.
  const isNew = useUserStore(state => isNewcomer(state.userState.createDate))

  // Runs once per mounting: one report for the analytics, and one that marks this scene as read.
  useEffect(() => {
    tracker.action.creator_onboarding_popup_show({})
    tracker.action.is_read({ scene: 'creator_onboarding_popup_show' })
  }, [])

  return (
    <DialogContent
      picture={<img src={painting} alt="" className={styles.picture} />}
      title={i18n.get(isNew ? 'Creator_Onboarding_Popup_Title1' : 'Creator_Onboarding_Popup_Title2')}
      isStacked
      actions={
        <>
          <Button type="ghost" size="large" onClick={decline}>
            {i18n.get('Creator_Onboarding_Popup_Botton2')}
          </Button>
          <Button size="large" onClick={look}>
            {i18n.get('Creator_Onboarding_Popup_Botton1')}
          </Button>
        </>
      }
    >
      <BenefitList lines={LINES.map(key => ({ key, text: i18n.get(key) }))} />
    </DialogContent>
  )
}
