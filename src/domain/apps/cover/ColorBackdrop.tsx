import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import styles from './ColorBackdrop.module.css'

/** So few pixels, stretched, are only colours. */
const WIDTH = '24'

/** A picture's colours, softly behind something else. */
export function ColorBackdrop({ src, className }: { src: string; className?: string }) {
  const url = cdnImageUrl(src.split('?')[0], { resize: WIDTH })
  return (
    <span className={classNames(styles.backdrop, className)} style={{ backgroundImage: `url("${url}")` }} />
  )
}
