/*
 * Puts a cancel and a delete button into the document body while `visible` is true, keeps the main
 * tabs inert for just as long, and leaves what the presses do to the two callbacks.
 */
import { useEffect } from 'react'
import { createPortal } from 'react-dom'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import styles from './BatchDeleteBar.module.css'

interface BatchDeleteBarProps {
  visible: boolean
  onCancel: () => void
  onOk: () => void
}

/** Lies over the tab bar while results are being selected. */
export function BatchDeleteBar({ visible, onCancel, onOk }: BatchDeleteBarProps) {
  // What it covers can't be reached by keys or screen readers either.
  useEffect(() => {
    if (!visible) return
    const tabs = document.getElementById(ElementId.mainTabs)
    tabs?.toggleAttribute('inert', true)
    // Runs when `visible` turns false and also on unmount, so the tabs can't stay inert after the
    // bar has gone.
    return () => void tabs?.toggleAttribute('inert', false)
  }, [visible])

  if (!visible) return null
  // The portal takes the bar out of the drafts' own element, so a press on it counts as outside
  // there. The top-layer attribute is what keeps such a press from ending the selection.
  return createPortal(
    <div className={styles.bar} data-react-aria-top-layer="true">
      <Button type="function" size="large" className={styles.action} onClick={onCancel}>
        {i18n.get('ImageDelete_ConfirmPopup_Cancel_Button')}
      </Button>
      <Button type="danger" size="large" icon="base-delete" className={styles.action} onClick={onOk}>
        {i18n.get('ImageDelete_ConfirmPopup_Button')}
      </Button>
    </div>,
    document.body,
  )
}
