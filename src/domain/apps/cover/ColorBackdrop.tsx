import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { useLowSpecModeStore } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './ColorBackdrop.module.css'

/** So few pixels, stretched, are only colours. */
const WIDTH = '24'

/** A picture's colours, softly behind something else. */
export function ColorBackdrop({ src, className }: { src: string; className?: string }) {
  const isPlain = useLowSpecModeStore(state => state.isHideHighPerformanceAnimation)
  const url = cdnImageUrl(src.split('?')[0], { resize: WIDTH })
  return (
    <span
      className={classNames(styles.backdrop, isPlain && styles.plain, className)}
      style={{ backgroundImage: `url("${url}")` }}
    />
  )
}
