import type { CSSProperties } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { useStartRemix } from '#/domain/apps/remix/useStartRemix'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './RemixTemplateCard.module.css'

/** By the name of a template's label. */
const TAGS: Record<string, { text: TextKey; color: string }> = {
  'Couple photo': { text: 'Remix_Template_Couple', color: '#eb5e3a' },
  'Anime & Cartoon': { text: 'Remix_Template_Anime', color: '#3ac37a' },
  Cyberpunk: { text: 'Remix_Template_Cyberpunk', color: '#6358d2' },
  'Creative Videos': { text: 'Remix_Template_Video', color: '#f5473a' },
  Beauty: { text: 'Remix_Template_Beauty', color: '#eb7fc3' },
}
const OTHER_TAG = { text: 'Remix_Template_Beauty', color: '#eb5e3a' } as const

interface RemixTemplateCardProps {
  data: UserSceneItem
  /** The name of a label. */
  tag?: string
  /** Where it stands, as events name it. */
  origin?: string
}

/** An app to make another one from. */
export function RemixTemplateCard({ data, tag, origin = 'announcement' }: RemixTemplateCardProps) {
  const { resource: app } = data
  const cover = coverUrl(data.coverUrl, window.innerWidth / 2)
  const { isStarting, press } = useStartRemix(app, {
    origin,
    coverUrl: coverUrl(data.coverUrl, window.innerWidth),
  })
  const chip = tag ? (TAGS[tag] ?? OTHER_TAG) : undefined

  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} disabled={isStarting} onClick={press}>
        <span className={styles.picture}>
          <CoverMedia src={cover} videoProps={{ loop: true }} />
          {chip && (
            <span className={styles.tag} style={{ '--tag-color': chip.color } as CSSProperties}>
              {i18n.get(chip.text)}
            </span>
          )}
        </span>
        <bdi className={styles.name}>{app.name}</bdi>
      </button>
      <Button type="secondary" size="mini" icon="base-remix" block loading={isStarting} onClick={press}>
        {i18n.get('Remix_Entry')}
      </Button>
    </article>
  )
}

export const RemixTemplateCardSkeleton = () => (
  <div className={styles.card}>
    <Skeleton shape="picture" className={styles.picture} />
    <Skeleton width="70%" height={10} isStill className={styles.line} />
  </div>
)
