import type { Id } from '#/foundation/api/records/common'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { letGoOfPicture } from '#/ui-kit/media/letGoOfPicture'
import styles from './ResultGlow.module.css'

/** Stretched over the screen, few pixels are nearly a blur already. */
export const THUMB_PX = 24

interface ResultGlowProps<Image> {
  images: Image[]
  index: number
  urlOf: (image: Image) => string
}

/** The colours of the shown picture, softly behind it. Those of its neighbours wait unseen. */
export function ResultGlow<Image extends { id: Id }>({ images, index, urlOf }: ResultGlowProps<Image>) {
  const first = Math.max(0, index - 1)
  return images.slice(first, index + 2).map(image => {
    const picture = urlOf(image)
    return (
      picture && (
        <div key={image.id} className={styles.glow} data-shown={image === images[index]}>
          <img
            ref={letGoOfPicture}
            src={cdnImageUrl(picture, { resize: THUMB_PX })}
            alt=""
            className={styles.picture}
          />
        </div>
      )
    )
  })
}
