import { i18n } from '#/foundation/i18n/i18n'
import styles from './ToolLimits.module.css'
import type { ToolIntro } from './toolIntros'

/** Each with its name, in the order in which they stand. */
type Limits = [name: string, limit: string][]

export const photoLimits = ({ limits: { formats, size, resolution } }: Pick<ToolIntro, 'limits'>): Limits => [
  [i18n.get('Atomic_Formats_Limit'), formats],
  [i18n.get('Atomic_Size_Limit'), size],
  [i18n.get('Atomic_Resolution_Limit'), resolution],
]

/** Which files a tool takes, in three columns. */
export function ToolLimits({ limits }: { limits: Limits }) {
  return (
    <dl className={styles.limits}>
      {limits.map(([name, limit]) => (
        <div key={name} className={styles.limit}>
          <dt className={styles.name}>{name}</dt>
          <dd className={styles.value}>
            <bdi>{limit}</bdi>
          </dd>
        </div>
      ))}
    </dl>
  )
}
