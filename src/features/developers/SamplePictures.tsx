/*
 * Cuts the list of samples into two halves and renders each as a strip of decorative pictures,
 * hidden from screen readers.
 */
import { i18n } from '#/foundation/i18n/i18n'
import styles from './SamplePictures.module.css'
import { Section } from './Section'
import { SAMPLES } from './samples'

const ALL = Object.values(SAMPLES)
/**
 * slice drops fractions, so an odd count works too: 13 pictures are cut at 6 in both calls, giving
 * 6 and 7 with none lost or doubled.
 */
const STRIPS = [ALL.slice(0, ALL.length / 2), ALL.slice(ALL.length / 2)]

/** Two rows of pictures that glide past each other while the page scrolls. */
export function SamplePictures() {
  return (
    <Section
      title={i18n.get('Commercial_PlanB_Pictures_Title_Description')}
      text={i18n.get('Commercial_PlanB_Pictures_Des_Description')}
    >
      <div className={styles.strips} aria-hidden>
        {STRIPS.map(strip => (
          <div key={strip[0]} className={styles.strip}>
            {strip.map(src => (
              <img key={src} src={src} alt="" loading="lazy" decoding="async" />
            ))}
          </div>
        ))}
      </div>
    </Section>
  )
}
