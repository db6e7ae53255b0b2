/*
 * Draws further samples of an app and its description, or nothing when it has neither. AppAbout
 * picks the samples and works out one picture ratio, handed to the stylesheet as a custom property
 * for the whole list. Sample then draws one result with the first picture and text that went into
 * it.
 */
import type { CSSProperties } from 'react'
import { SampleMedia } from '#/domain/apps/cover/SampleMedia'
import type { AppCardData, AppSampleView } from '#/domain/apps/model/appCards'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import { i18n } from '#/foundation/i18n/i18n'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { clamp } from '#/foundation/util/clamp'
import styles from './AppAbout.module.css'

const MAX_SAMPLES = 4
const TALLEST = 0.75
const WIDEST = 1.25

/** What else an app has made, and what its creator says about it. Fills the room that a short form leaves. */
export function AppAbout({ card }: { card: AppCardData }) {
  // The first sample is left out. Of six samples, slice(1, 5) keeps the second to the fifth; with
  // one or none the list is empty.
  const samples = card.samples.slice(1, 1 + MAX_SAMPLES)
  const description = card.seo?.description
  const { width, height } = card.resource
  // Missing sizes give NaN, which || turns into 1. A size of 1080 by 1920 gives 0.5625 and is
  // raised to 0.75; 1920 by 1080 gives about 1.78 and is lowered to 1.25.
  const ratio = clamp(width / height || 1, TALLEST, WIDEST)
  if (samples.length === 0 && !description) return null
  return (
    <section className={styles.about}>
      {samples.length > 0 && (
        <>
          <h2 className={styles.title}>{i18n.get('AppDetail_Samples_Title')}</h2>
          <ul className={styles.samples} style={{ '--ratio': ratio } as CSSProperties}>
            {samples.map(sample => (
              <li key={sample.sampleImg}>
                <Sample sample={sample} />
              </li>
            ))}
          </ul>
        </>
      )}
      {description && (
        <p dir="auto" className={styles.description}>
          {description}
        </p>
      )}
    </section>
  )
}

function Sample({ sample }: { sample: AppSampleView }) {
  const { sampleImg, coverImage, composition } = sample
  // Undefined when there are no images, which leaves out the inset.
  const [photo] = composition.images
  // Skips blank answers; if all are blank there is no caption.
  const text = composition.texts.find(answer => answer.trim())
  return (
    <figure>
      <div className={styles.picture}>
        <SampleMedia src={sampleImg} poster={isVideoFileName(sampleImg) ? coverImage : undefined} />
        {photo && (
          <span className={styles.photo}>
            <SampleMedia src={photo} />
          </span>
        )}
      </div>
      {text && (
        <figcaption dir="auto" className={styles.text}>
          {toReadableAnswer(text)}
        </figcaption>
      )}
    </figure>
  )
}
