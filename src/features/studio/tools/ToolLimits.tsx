import { i18n } from '#/foundation/i18n/i18n'
import styles from './ToolLimits.module.css'
import type { ToolIntro } from './toolIntros'

/** Which photos a tool takes, in three columns. */
export function ToolLimits({ limits: { formats, size, resolution } }: Pick<ToolIntro, 'limits'>) {
  const rows = [
    [i18n.get('Atomic_Formats_Limit'), formats],
    [i18n.get('Atomic_Size_Limit'), size],
    [i18n.get('Atomic_Resolution_Limit'), resolution],
  ]
  return (
    <dl className={styles.limits}>
      {rows.map(([name, limit]) => (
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
