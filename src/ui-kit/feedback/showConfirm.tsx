import { type ReactNode, useId, useLayoutEffect, useRef } from 'react'
import { createRoot } from 'react-dom/client'
import { i18n } from '#/foundation/i18n/i18n'
import { popupStackRef } from '#/foundation/popupStackRef'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from './DialogContent'
import styles from './showConfirm.module.css'

export interface ConfirmOptions {
  title?: ReactNode
  subTitle?: ReactNode
  okText?: string
  /** Red unless said otherwise: most questions are about deleting. */
  okType?: 'danger' | 'primary'
  cancelText?: string
  onOk?: () => void
  onCancel?: () => void
  /** Escape and the way back leave the question open, and no button has the focus. Without it they cancel. */
  onDismiss?: () => void
}

/** Opens a dialog above everything else on the page. Only its buttons, Escape and the way back close it. */
export function showConfirm(options: ConfirmOptions): void {
  const host = document.createElement('div')
  // Popups below make all else on the page inert, but not what carries this mark.
  host.dataset.reactAriaTopLayer = 'true'
  document.body.append(host)
  const root = createRoot(host)
  root.render(
    <ConfirmDialog
      {...options}
      onClosed={() => {
        root.unmount()
        host.remove()
      }}
    />,
  )
}

function ConfirmDialog({
  title = i18n.get('ImageDelete_OneImage_Popup'),
  subTitle,
  okText = i18n.get('ImageDelete_ConfirmPopup_Button'),
  okType = 'danger',
  cancelText = i18n.get('ImageDelete_ConfirmPopup_Cancel_Button'),
  onOk,
  onCancel,
  onDismiss = onCancel,
  onClosed,
}: ConfirmOptions & { onClosed: () => void }) {
  const dialogRef = useRef<HTMLDialogElement>(null)
  const letBackGo = useRef<() => void>(undefined)
  const titleId = useId()

  function leave(answer?: () => void) {
    const dialog = dialogRef.current
    if (!dialog?.open) return
    dialog.close()
    // First of all: a step back later on would stop the page that an answer leads to.
    letBackGo.current?.()
    answer?.()
    // The dialog fades out before it goes.
    Promise.allSettled(dialog.getAnimations().map(animation => animation.finished)).then(onClosed)
  }

  // Before it is drawn: a press would find it closed.
  useLayoutEffect(() => {
    const dialog = dialogRef.current
    dialog?.showModal()
    // It may come while somebody is typing: their next space must not answer it.
    if (onDismiss !== onCancel) dialog?.focus()
    letBackGo.current = popupStackRef.holdBack(() => leave(onDismiss))
    return letBackGo.current
  }, [])

  return (
    <dialog
      ref={dialogRef}
      tabIndex={-1}
      aria-labelledby={titleId}
      className={styles.dialog}
      onCancel={event => {
        event.preventDefault()
        leave(onDismiss)
      }}
    >
      <DialogContent
        id={titleId}
        title={title}
        actions={
          <>
            <Button type="function" size="large" onClick={() => leave(onCancel)}>
              {cancelText}
            </Button>
            <Button type={okType} size="large" onClick={() => leave(onOk)}>
              {okText}
            </Button>
          </>
        }
      >
        {subTitle}
      </DialogContent>
    </dialog>
  )
}
