import { AppSampleCover } from '#/domain/apps/cover/AppSampleCover'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { Tag, VipTag } from '#/ui-kit/feedback/Tag'
import styles from './AppDetailCard.module.css'
import { AppFacts } from './AppFacts'

const NARROWEST = 1.2
const WIDEST = 2

interface AppDetailCardProps {
  data: AppCardData
  isPin?: boolean
}

/** An app as its own page shows it: a sample with its inputs, then the name and how much it is used. */
export function AppDetailCard({ data, isPin = false }: AppDetailCardProps) {
  const isLocked = useIsAppLocked(data)
  const [sample] = data.samples
  const { width, height } = parseSizeTag(data.resource.sampleImage?.creationInfo)
  const aspectRatio = Math.min(Math.max((2 * width) / height || WIDEST, NARROWEST), WIDEST)

  return (
    <section className={styles.card}>
      <div className={styles.media}>
        {sample && <AppSampleCover image={sample} data={data} alt={data.name} style={{ aspectRatio }} />}
        {isPin && <Tag className={styles.pin}>PIN</Tag>}
        <VipTag vipTag={isLocked} size={20} className={styles.vip} />
      </div>
      <AppFacts app={data} />
    </section>
  )
}
