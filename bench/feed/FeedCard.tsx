import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './FeedCard.module.css'
import type { SampleApp } from './makeApps'

/** As much as a card of the real feed holds. */
export function FeedCard({ app, width }: { app: SampleApp; width: number }) {
  return (
    <article className={styles.card} data-card>
      <img
        src={app.picture}
        alt=""
        decoding="async"
        className={styles.picture}
        style={{ height: Math.round(width * app.ratio) }}
      />
      <div className={styles.facts}>
        <h3 className={styles.name}>{app.name}</h3>
        <div className={styles.row}>
          <UserAvatar size={16} userId={app.id} />
          <span>{app.author}</span>
          <span>{app.runs}</span>
        </div>
        <div className={styles.row}>
          <SvgIcon icon={app.isLiked ? 'base-heart-fill' : 'base-heart'} size={18} />
          <CompactNumber num={app.likes} />
          <Button type="secondary" size="mini" icon="base-power" iconPosition="right">
            Create
          </Button>
        </div>
      </div>
    </article>
  )
}
