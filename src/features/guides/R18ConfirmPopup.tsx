/*
 * Asks for a yes or no before adult content and holds the popup in place until it is confirmed.
 * Confirming unlocks the back rule, tells the caller and then pops; rejecting only calls the
 * caller.
 */
import { useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { useDisableBackRule } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

export interface R18ConfirmPopupProps {
  onConfirm: () => void
  onReject: () => void
}

export function R18ConfirmPopup({ onConfirm, onReject }: R18ConfirmPopupProps) {
  // A ref, because the back rule must see the new value at once, without waiting for a render.
  const isAnswered = useRef(false)
  // Back is no answer.
  useDisableBackRule((allow, refuse) => (isAnswered.current ? allow() : refuse()))

  function confirm() {
    // Has to come before the pop, which the rule would otherwise refuse.
    isAnswered.current = true
    onConfirm()
    popStack(PopupId.R18ConfirmPopup)
  }

  return (
    <DialogContent
      title={i18n.get('R18_Warning_Title')}
      isStacked
      actions={
        <>
          <Button type="function" size="large" onClick={onReject}>
            {i18n.get('R18_Warning_Cancel')}
          </Button>
          <Button size="large" onClick={confirm}>
            {i18n.get('R18_Warning_Confirm')}
          </Button>
        </>
      }
    >
      {i18n.get('R18_Warning_Content')}
    </DialogContent>
  )
}
