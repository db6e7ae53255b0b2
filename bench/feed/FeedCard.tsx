/*
 * Draws one card of the sample feed: its picture, or two side by side for a pair, above the name,
 * author and counts. The benchmark finds cards by their `data-card` attribute, both to know that
 * the feed is there and to spot holes while it scrolls, so that attribute has to stay.
 */
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './FeedCard.module.css'
import type { SampleApp } from './makeApps'

interface FeedCardProps {
  app: SampleApp
  /**
   * Width in px that the grid gives the card; the picture's height is worked out from it.
   */
  width: number
  /** In wide windows, what goes in hangs beside what comes out. */
  isPair: boolean
}

/** As much as a card of the real feed holds. */
export function FeedCard({ app, width, isPair }: FeedCardProps) {
  // Set before the picture loads, so its arrival does not change the card's height. A width of 180
  // and a ratio of 4 / 3 give 240.
  const height = Math.round(width * app.ratio)
  return (
    <article className={styles.card} data-card>
      <div className={styles.pictures}>
        <img src={app.picture} alt="" decoding="async" className={styles.picture} style={{ height }} />
        {isPair && (
          <img
            src={`${app.picture}&input`}
            alt=""
            decoding="async"
            className={styles.picture}
            style={{ height }}
          />
        )}
      </div>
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
