import type { UserSceneItem } from '#/foundation/api/records/apps'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { repeat } from '#/ui-kit/feedback/Skeleton'
import { RemixTemplateCard, RemixTemplateCardSkeleton } from '../templates/RemixTemplateCard'
import type { LoadedReply } from '../useReply'
import styles from './TemplateWall.module.css'

const SKELETONS = 8

interface TemplateWallProps {
  templates: LoadedReply<{ list: UserSceneItem[] }>
  /** Where it stands, as events name it. */
  origin: string
  /** Each card says what kind of app it is. */
  hasTags?: boolean
}

/** Apps to make another one from, each with a button that begins it. */
export function TemplateWall({ templates, origin, hasTags }: TemplateWallProps) {
  const { data, isFailed, reload } = templates
  if (isFailed) return <LoadFailure onRetry={reload} />
  return (
    <div className={styles.wall} aria-busy={!data}>
      {data
        ? data.list.map(template => (
            <RemixTemplateCard
              key={template.id}
              data={template}
              tag={hasTags ? template.resource.resource.labels?.[0]?.name : undefined}
              origin={origin}
            />
          ))
        : repeat(SKELETONS, index => <RemixTemplateCardSkeleton key={index} />)}
    </div>
  )
}
