import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { popupStackRef } from '#/foundation/popupStackRef'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { attachPinchZoom } from './attachPinchZoom'
import styles from './ImagePreview.module.css'

interface ImagePreviewProps {
  src: string
  alt?: string
  onClose: () => void
  /** Lies over the picture. A tap that it does not stop closes the preview. */
  overlay?: ReactNode
  /** Keeps the picture clear of what the overlay holds there. */
  bottomInset?: number
}

/** A picture above everything else: two fingers or a wheel zoom, a tap or the way back closes. */
export function ImagePreview({ src, alt = '', onClose, overlay, bottomInset = 0 }: ImagePreviewProps) {
  const dialogRef = useRef<HTMLDialogElement>(null)
  const pictureRef = useRef<HTMLDivElement>(null)
  const [settledSrc, setSettledSrc] = useState<string>()
  const isLoading = settledSrc !== src

  const closeByBack = useEffectEvent(onClose)
  useEffect(() => popupStackRef.holdBack(() => closeByBack()), [])

  useLayoutEffect(() => {
    const dialog = dialogRef.current
    dialog?.showModal()
    // Only a dialog that is closed before it goes gives the focus back.
    return () => dialog?.close()
  }, [])

  useEffect(() => (pictureRef.current ? attachPinchZoom(pictureRef.current) : undefined), [])

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes it.
    <dialog
      ref={dialogRef}
      aria-label={alt || i18n.get('Common_Picture_Label')}
      className={styles.dialog}
      data-tone="night"
      // Popups below make all else on the page inert, but not what carries this mark.
      data-react-aria-top-layer
      onClick={onClose}
      onCancel={event => {
        event.preventDefault()
        onClose()
      }}
    >
      {isLoading && <Spinner color="var(--white)" size={32} className={styles.waiting} />}
      <div
        ref={pictureRef}
        className={classNames(styles.picture, isLoading && styles.isLoading)}
        style={{ bottom: bottomInset }}
      >
        <img src={src} alt={alt} onLoad={() => setSettledSrc(src)} onError={() => setSettledSrc(src)} />
      </div>
      {overlay}
    </dialog>
  )
}
