/*
 * Pairs each text key with a sample picture and renders the pairs as one list inside a Section.
 * The texts are looked up while rendering, not when the module loads.
 */
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import styles from './Ideas.module.css'
import { Section } from './Section'
import { SAMPLES } from './samples'

/**
 * The order here is the order on the page, and it differs from the numbers in the keys. The text
 * key is also React's key for its item, so no text may stand here twice.
 */
const IDEAS: [text: TextKey, picture: string][] = [
  ['Commercial_PlanB_UserCase_1_Description', SAMPLES.portrait],
  ['Commercial_PlanB_UserCase_5_Description', SAMPLES.frog],
  ['Commercial_PlanB_UserCase_2_Description', SAMPLES.ferry],
  ['Commercial_PlanB_UserCase_4_Description', SAMPLES.bouquet],
  ['Commercial_PlanB_UserCase_3_Description', SAMPLES.village],
]

/** What others might build; a row that runs off the edge. */
export function Ideas() {
  return (
    <Section
      title={i18n.get('Commercial_PlanB_UserCase_Title_Description')}
      text={i18n.get('Commercial_PlanB_UserCase_Des_Description')}
    >
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it. */}
      <ul className={styles.ideas} tabIndex={0}>
        {IDEAS.map(([text, picture]) => (
          <li key={text} className={styles.idea}>
            <img src={picture} alt="" loading="lazy" decoding="async" />
            <p>{i18n.get(text)}</p>
          </li>
        ))}
      </ul>
    </Section>
  )
}
