import { type ReactNode, useRef, useState } from 'react'
import styles from './PictureSheet.module.css'
import { type LiftParams, useLiftedPicture } from './useLiftedPicture'

const STILL: LiftParams = {}

interface PictureSheetProps {
  src?: string
  /** From where on the screen below the picture comes. */
  lift?: LiftParams
  /** Lie over the picture. */
  tools?: ReactNode
  /** Not while a text is being written: then a press ends that. */
  onPicturePress?: () => void
  id?: string
  children: ReactNode
}

/** A dark sheet at the lower edge, and above it, as large as it may be, the picture that it speaks of. */
export function PictureSheet({ src, lift = STILL, tools, onPicturePress, id, children }: PictureSheetProps) {
  const pictureRef = useRef<HTMLImageElement>(null)
  const wasWriting = useRef(false)
  const [isReady, setIsReady] = useState(false)
  useLiftedPicture(pictureRef, lift, isReady)

  return (
    <div className={styles.stage} data-tone="night">
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: Back and the sheet's own button do the same. */}
      <div
        className={styles.above}
        onPointerDown={() => {
          wasWriting.current = document.activeElement instanceof HTMLTextAreaElement
        }}
        onClick={() => !wasWriting.current && onPicturePress?.()}
      >
        <img ref={pictureRef} src={src} alt="" className={styles.picture} onLoad={() => setIsReady(true)} />
      </div>
      {tools && <div className={styles.tools}>{tools}</div>}
      <section id={id} className={styles.sheet}>
        {children}
      </section>
    </div>
  )
}
