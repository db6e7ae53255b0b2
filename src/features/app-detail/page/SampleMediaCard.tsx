/*
 * Shows the first sample of an app in a frame of the sample's own proportions, with the app's
 * facts below. The compare button and the picture share one flag: the button flips it, and the
 * result card gets it together with the composition the sample was made from. Without a sample the
 * facts stand alone.
 */
import { useState } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { TaskResultImageCard } from '#/domain/runs/TaskResultImageCard'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { AppFacts } from './AppFacts'
import styles from './SampleMediaCard.module.css'

/** An app's main sample at full width. A touch shows what it was made from. */
export function SampleMediaCard({ data }: { data: AppCardData }) {
  const [isPlay, setIsPlay] = useState(false)
  const isLocked = useIsAppLocked(data)
  const [sample] = data.samples
  // The size gives the frame its shape before the media has loaded: 1080 by 1920 makes a ratio of
  // 0.5625. A height of 0 leaves the ratio unset instead of dividing by it.
  const { width, height } = parseSizeTag(data.resource.sampleImage?.creationInfo)

  return (
    <section>
      {sample && (
        <div className={styles.media} style={{ aspectRatio: height ? width / height : undefined }}>
          <TaskResultImageCard
            resultImage={sample.sampleImg}
            enterParam={{ ...sample.composition, themeColor: sample.themeColor }}
            isPlay={isPlay}
            alt={data.name}
            videoParams={{ poster: sample.coverImage }}
            className={styles.result}
          />
          <VipTag vipTag={isLocked} size={20} className={styles.vip} />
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
      <div className={styles.facts}>
        <AppFacts app={data} />
      </div>
    </section>
  )
}
