/*
 * Draws the two ways an app introduces itself: a framed cover, or its main sample at full width
 * with a button that switches how the sample is shown. Both take the first entry of the samples
 * list, leave the picture out when there is none, and end in the same block of facts, so the name,
 * the run count and the remix entry cannot differ between them. The lock state comes from one hook
 * and goes straight to the VIP tag. The only state kept here is the switch of the full-width
 * sample.
 */
import { useState } from 'react'
import { useIsMyself } from '#/account/useUserStore'
import { AppSampleCover } from '#/domain/apps/cover/AppSampleCover'
import { coverRatio } from '#/domain/apps/cover/coverRatio'
import { isPrivateApp } from '#/domain/apps/model/appAudience'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { RemixEntryButton } from '#/domain/apps/remix/RemixEntryButton'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { TaskResultImageCard } from '#/domain/runs/TaskResultImageCard'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { DateTime } from '#/foundation/util/DateTime'
import { Button } from '#/ui-kit/controls/Button'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { Tag, VipTag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AppDetailCard.module.css'

interface AppDetailCardProps {
  data: AppCardData
  isPin?: boolean
}

/** An app as its own page shows it: a sample with its inputs, then the name and how much it is used. */
export function AppDetailCard({ data, isPin = false }: AppDetailCardProps) {
  const isLocked = useIsAppLocked(data)
  // An empty list leaves this undefined, and the card then shows just its tags and facts. The list
  // itself has to exist, since undefined cannot be destructured.
  const [sample] = data.samples

  return (
    <section className={styles.card}>
      <div className={styles.media}>
        {sample && (
          <AppSampleCover
            image={sample}
            data={data}
            alt={data.name}
            style={{ aspectRatio: coverRatio(data.resource) }}
          />
        )}
        {isPin && <Tag className={styles.pin}>PIN</Tag>}
        <VipTag vipTag={isLocked} size={20} className={styles.vip} />
      </div>
      <AppFacts app={data} />
    </section>
  )
}

/** An app's main sample at full width. A touch shows what it was made from. */
export function SampleMediaCard({ data }: { data: AppCardData }) {
  // Goes to the result card as isPlay and to the button as aria-pressed, so what is seen and what
  // a screen reader tells stay in step.
  const [isPlay, setIsPlay] = useState(false)
  const isLocked = useIsAppLocked(data)
  const [sample] = data.samples
  // The size is read from the resource's sample image, not from the sample that is drawn. A height
  // of 0 sets no aspect ratio, which avoids a division by zero; 768 by 1024 gives 0.75.
  const { width, height } = parseSizeTag(data.resource.sampleImage?.creationInfo)

  return (
    <section>
      {sample && (
        <div className={styles.picture} style={{ aspectRatio: height ? width / height : undefined }}>
          <TaskResultImageCard
            resultImage={sample.sampleImg}
            inputs={{ ...sample.composition, themeColor: sample.themeColor }}
            isPlay={isPlay}
            alt={data.name}
            videoParams={{ poster: sample.coverImage }}
          />
          <VipTag vipTag={isLocked} size={20} className={styles.pictureVip} />
          <Button
            type="shadow"
            icon="base-compare"
            className={styles.compare}
            aria-label={i18n.get('Business_Input_Label')}
            aria-pressed={isPlay}
            onClick={() => setIsPlay(!isPlay)}
          />
        </div>
      )}
      <div className={styles.pictureFacts}>
        <AppFacts app={data} />
      </div>
    </section>
  )
}

/** An app's name, how much it is used, and the way to one's own. */
function AppFacts({ app }: { app: AppCardData }) {
  // The private mark needs both a private app and its owner looking at it; other visitors get the
  // line without it. A missing useTotal counts as 0.
  const isOwn = useIsMyself(app.user?.userId)
  return (
    <div className={styles.facts}>
      <h1 className={styles.name}>
        <bdi>{app.name}</bdi>
      </h1>
      <RemixEntryButton app={app} origin="explore" />
      <p className={styles.line}>
        <span>{runCountLabel(formatCompactNumber(Number(app.useTotal ?? 0)))}</span>
        {app.publishDate && <span>{new DateTime(app.publishDate).show()}</span>}
        {isPrivateApp(app) && isOwn && (
          <span className={styles.private}>
            <SvgIcon icon="base-lock" size={14} />
            {i18n.get('Remix_Publish_Permissions2')}
          </span>
        )}
      </p>
    </div>
  )
}
