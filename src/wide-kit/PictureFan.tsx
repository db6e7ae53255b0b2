import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import styles from './PictureFan.module.css'

const WIDTH = '300'

/** Up to three pictures, as if they lay on a table: what one finds below. */
export const PictureFan = ({ pictures, className }: { pictures: readonly string[]; className?: string }) => (
  <span className={classNames(styles.fan, className)} aria-hidden>
    {pictures.map(src => (
      <CoverMedia
        key={src}
        src={cdnImageUrl(src.split('?')[0], { resize: WIDTH })}
        className={styles.picture}
      />
    ))}
  </span>
)
