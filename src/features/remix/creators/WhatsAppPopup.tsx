/*
 * Shows an invitation with its benefits and two answers, and reports which one was given. Joining
 * sends its event, opens the document in a new tab and closes the popup; declining merely closes
 * it. The event for declining is sent by the effect's cleanup, so it doesn't matter how the popup
 * was closed, and the isJoining ref keeps that cleanup quiet after a join.
 */
import { useEffect, useRef } from 'react'
import { CREATOR_CENTER_DOC_URL } from '#/account/contactLinks'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { getUserLevel } from '#/domain/apps/remix/getUserLevel'
import type { ApplicationId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import friends from '#brand/Daily_Check_Reward_Invite.svg?url&no-inline'
import { BenefitList } from './BenefitList'
import styles from './invitations.module.css'

/**
 * The first text of each pair is set in bold and is also the key of its line, so it must stay
 * unique.
 */
const BENEFITS = [
  ['Remix_Whatsapp_Text1', 'Remix_Whatsapp_Text2'],
  ['Remix_Whatsapp_Text3', 'Remix_Whatsapp_Text4'],
  ['Remix_Whatsapp_Text5', 'Remix_Whatsapp_Text6'],
] as const

export interface WhatsAppPopupProps {
  /** The app that the user was working on. */
  appId?: ApplicationId
  /** Where it was opened, as events name it. */
  origin?: string
}

const close = () => void popStack(PopupId.WhatsAppPopup)

/** Invites creators to where others of them meet. */
export function WhatsAppPopup({ appId, origin = '' }: WhatsAppPopupProps) {
  // A ref, since the cleanup has to read the value as it stands at closing, and a change needs no
  // new render.
  const isJoining = useRef(false)

  useEffect(() => {
    // A tap beside the card declines as well.
    return () => {
      if (!isJoining.current) tracker.action.remix_whatsapp_popup_close({ app_id: appId, origin })
    }
  }, [appId, origin])

  function join() {
    // A second tap while the popup is still there neither counts twice nor opens another tab.
    if (isJoining.current) return
    // Set before close(), or the cleanup would report a decline as well.
    isJoining.current = true
    const user_level = getUserLevel(useUserBehaviorStore.getState())
    tracker.action.remix_whatsapp_link_click({ app_id: appId, user_level, origin })
    openInNewTab(CREATOR_CENTER_DOC_URL)
    close()
  }

  return (
    <DialogContent
      picture={<img src={friends} alt="" className={styles.sign} />}
      title={i18n.get('Remix_Whatsapp_Title')}
      isStacked
      actions={
        <>
          <Button type="ghost" size="large" onClick={close}>
            {i18n.get('Remix_Whatsapp_Notnow')}
          </Button>
          <Button size="large" onClick={join}>
            {i18n.get('Remix_Whatsapp_Addnow')}
          </Button>
        </>
      }
    >
      <BenefitList
        lines={BENEFITS.map(([short, text]) => ({
          key: short,
          text: (
            <>
              <b>{i18n.get(short)}</b> {i18n.get(text)}
            </>
          ),
        }))}
      />
    </DialogContent>
  )
}
