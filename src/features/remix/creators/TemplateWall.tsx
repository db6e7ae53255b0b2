import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { LoadedReply } from '#/foundation/api/useReply'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { repeat } from '#/ui-kit/feedback/Skeleton'
import { RemixTemplateCard, RemixTemplateCardSkeleton } from '../templates/RemixTemplateCard'
import styles from './TemplateWall.module.css'

const SKELETONS = 8

interface TemplateWallProps {
  templates: LoadedReply<{ list: UserSceneItem[] }>
  /** Where it stands, as events name it. */
  origin: string
  /** Tall cards also tell the kind of template. */
  isTall?: boolean
}

/** Apps to make another one from, each with a button that begins it. */
export function TemplateWall({ templates, origin, isTall }: TemplateWallProps) {
  const { data, isFailed, reload } = templates
  if (isFailed) return <LoadFailure onRetry={reload} />
  return (
    <div className={styles.wall} aria-busy={!data}>
      {data
        ? data.list.map(template => (
            <RemixTemplateCard key={template.id} data={template} isTall={isTall} origin={origin} />
          ))
        : repeat(SKELETONS, index => <RemixTemplateCardSkeleton key={index} isTall={isTall} />)}
    </div>
  )
}
