/*
 * Reads a JSON array of names and logos from the settings and shows the logos in a section of
 * their own.
 */
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { parseJsonArray } from '#/foundation/util/parseJson'
import styles from './Partners.module.css'
import { Section } from './Section'

/** Who works with whoever serves this: without anybody, nothing is claimed. */
export function Partners() {
  // The type is a promise to the compiler, not a check of the entries. A name serves as both the
  // picture's alt text and React's key, so names must differ.
  const partners = parseJsonArray<{ name: string; logo: string }>(settings.partners)
  if (partners.length === 0) return null
  return (
    <Section
      title={i18n.get('Commercial_PlanB_Trustby_Description')}
      text={i18n.get('Commercial_PlanB_Trustby_Des_Description')}
    >
      <ul className={styles.logos}>
        {partners.map(({ name, logo }) => (
          <li key={name}>
            <img src={logo} alt={name} loading="lazy" />
          </li>
        ))}
      </ul>
    </Section>
  )
}
