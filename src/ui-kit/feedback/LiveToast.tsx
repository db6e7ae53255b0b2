/*
 * Draws a picture beside two lines of text and throws confetti on mounting. It has no timer and no
 * button, so whoever shows it must also take it away.
 */
import { useEffect } from 'react'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { throwConfetti } from '#/ui-kit/feedback/throwConfetti'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import styles from './LiveToast.module.css'

const PICTURE_PX = 48

interface LiveToastProps {
  src: string
  title: string
  text: string
}

/** Says that something has just been published, with a handful of confetti. */
export function LiveToast({ src, title, text }: LiveToastProps) {
  // The empty list keeps changed props from throwing again. React takes the call's result as the
  // effect's cleanup.
  useEffect(() => throwConfetti(), [])
  return (
    <div className={styles.toast}>
      <AutoplayMedia src={fittingImageUrl(src, PICTURE_PX)} alt="" className={styles.picture} />
      <div>
        <p className={styles.title}>{title}</p>
        <p>{text}</p>
      </div>
    </div>
  )
}
