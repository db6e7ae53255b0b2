/*
 * Shows the chosen result large as the cover of an app, with the first image it was made from, and
 * offers the other results as thumbnails. Works and images are parallel lists: an index must mean
 * the same result in both, and chosen points into them. No choice is kept here; a press hands the
 * id to onChoose, and the owner passes the new index back.
 */
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import type { VersionWorkImage } from '#/domain/build/versionWorks'
import { type Result, readDraftInputs } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CoverChoice.module.css'

/**
 * The sizes that fittingImageUrl is asked for: the cover, the thumbnails and the inset with the
 * input.
 */
const COVER_PX = 208
const THUMB_PX = 60
const INPUT_PX = 56

interface CoverChoiceProps {
  works: Result[]
  /** What they answer. */
  form: string
  /** How each work is shown. */
  images: VersionWorkImage[]
  /** The place of the cover among them. */
  chosen: number
  /** Of the app. */
  name: string
  onChoose: (id: Id) => void
}

/** The result that stands for the app, with what it was made from, beside those that could do so, too. */
export function CoverChoice({ works, form, images, chosen, name, onChoose }: CoverChoiceProps) {
  // Without works the owner still passes 0, so this is undefined; the empty box returned next then
  // holds the cover's place, and images is not read.
  const work = works[chosen]
  if (!work) return <div className={styles.cover} />
  const { url, coverImage, ratio } = images[chosen]
  // Only the first input image is taken. A result made without one leaves this undefined, and the
  // inset is not drawn.
  const [input] = readDraftInputs(work, form).images
  return (
    <div className={styles.choice}>
      <div className={styles.cover} style={{ aspectRatio: ratio }}>
        <CoverMedia
          src={fittingImageUrl(url, COVER_PX)}
          poster={coverImage}
          alt={name}
          isFirst
          videoProps={{ loop: true }}
        />
        {input && (
          <span className={styles.input}>
            <CoverMedia src={fittingImageUrl(input, INPUT_PX)} isFirst />
          </span>
        )}
      </div>
      {works.length > 1 && (
        <ul className={styles.thumbs}>
          {works.map(({ id }, index) => (
            <li key={id}>
              <button
                type="button"
                className={styles.thumb}
                aria-label={`${i18n.get('Remix_Publish_Filter_Cover')} ${index + 1}`}
                aria-pressed={index === chosen}
                onClick={() => onChoose(id)}
              >
                <CoverMedia
                  src={fittingImageUrl(images[index].coverImage || images[index].url, THUMB_PX)}
                  isHeld
                />
                {index === chosen && (
                  <span className={styles.mark}>
                    <SvgIcon icon="base-check" size={14} />
                  </span>
                )}
              </button>
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}
