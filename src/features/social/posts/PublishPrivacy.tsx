/*
 * Asks for consent before something is published and reports how the dialog was answered. Both
 * buttons end in the same function, which reports the click and closes the dialog; publishing
 * first stores the user's tick and runs the callback. The tick is local until then, so closing the
 * dialog reports it but doesn't remember it.
 */
import { useEffect, useState } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { CheckRow } from './CheckRow'
import styles from './PublishPrivacy.module.css'

export interface PublishPrivacyProps {
  /**
   * Called on consent, before the dialog closes. Its outcome isn't waited for.
   */
  publishCb: () => void
  /**
   * Chooses which of two remembered flags a tick sets, and names the object in the reports.
   * Pictures and apps are remembered separately.
   */
  type?: 'image' | 'app'
  userScene?: string
  abilityName?: string
}

/** Says once that everybody will see what is published. */
export function PublishPrivacy({ publishCb, type = 'image', userScene, abilityName }: PublishPrivacyProps) {
  const [isChecked, setIsChecked] = useState(false)

  // The empty list makes this one report per opening, however often the tick changes.
  useEffect(() => {
    tracker.action.publish_popup_show({ object: type, user_scene: userScene, ability_name: abilityName })
  }, [])

  // The tick goes out as 1 or 0 with either button, so the report also shows who ticked it and
  // then closed.
  function leave(button_name: 'publish' | 'close') {
    tracker.action.publish_popup_click({ object: type, button_name, checkbox_status: isChecked ? 1 : 0 })
    void popStack(PopupId.PublishPrivacy)
  }

  function publish() {
    // Reads the stores at the moment of the click, so a sign-in while the dialog was open counts.
    const behavior = useUserBehaviorStore.getState()
    // Without a login the tick is not stored, and publishing goes on all the same.
    if (isChecked && useUserStore.getState().getIsLogin()) {
      if (type === 'app') behavior.setIsPublishedApp(true)
      else behavior.setIsPublishedImage(true)
    }
    publishCb()
    leave('publish')
  }

  return (
    <DialogContent
      isStacked
      title={i18n.get('Business_ComfrimPublish_Title')}
      actions={
        <>
          <Button type="ghost" size="large" onClick={() => leave('close')}>
            {i18n.get('PostDetails_More_DeletePopup_Cancel_Button')}
          </Button>
          <Button size="large" onClick={publish}>
            {i18n.get('Business_Publish_Action')}
          </Button>
        </>
      }
    >
      {i18n.get('Business_ComfrimPublish_Text')}{' '}
      <button type="button" className={styles.link} onClick={() => openStack(PopupId.TermsOfService)}>
        {i18n.get('Business_ComfrimPublishSeeDetails_Link')}
      </button>
      <CheckRow isChecked={isChecked} onChange={setIsChecked}>
        {i18n.get('Business_ComfrimPublishCheck_Checkbox')}
      </CheckRow>
    </DialogContent>
  )
}
