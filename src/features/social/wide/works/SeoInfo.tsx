/*
 * Puts a small info button on a picture's page, with a hover card that shows the picture's title,
 * description, date and size. The component first decides whether to show at all, then leaves the
 * card's content to a callback of the hover card. It holds no state of its own.
 */
import type { GalleryImage } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { nearestAspectLabel } from '#/foundation/media/mediaInfo'
import { DateTime } from '#/foundation/util/DateTime'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { Button } from '#/ui-kit/controls/Button'
import { HoverCard } from '#/wide-kit/HoverCard'
import styles from './details.module.css'

const REST_MS = 1000

interface SeoInfoProps {
  picture: Pick<GalleryImage, 'seo' | 'createDate'> & { width: number; height: number; isVideo: boolean }
}

/** What search engines are told of a picture, for those whom one has led here. */
export function SeoInfo({ picture }: SeoInfoProps) {
  const { seo, createDate, width, height, isVideo } = picture
  // Compared with false itself: any other answer, such as a popup's id, hides the button.
  const isEntrance = useInPopup() === false
  const label = i18n.get('Business_ComfrimPublishSeeDetails_Link')
  // The hook above has to stay before this early return, since React needs the same hooks on every
  // render.
  if (!isEntrance || isVideo || !seo) return null
  // A native Date is needed for both forms below: toISOString gives the machine-readable time in
  // UTC, toLocaleDateString the local day in the reader's language.
  const date = new Date(new DateTime(createDate).valueOf())
  return (
    <div className={styles.info}>
      <HoverCard
        label={label}
        delay={REST_MS}
        isOnlyTrigger
        card={() => (
          <div className={styles.infoCard}>
            <h2>{seo.title}</h2>
            {seo.description && <p>{seo.description}</p>}
            <p className={styles.date}>
              <time dateTime={date.toISOString()}>
                {date.toLocaleDateString(currentLocale(), { dateStyle: 'long' })}
              </time>
              <bdi>
                {width}*{height}px ({nearestAspectLabel(width, height)})
              </bdi>
            </p>
          </div>
        )}
      >
        <Button type="shadow" size="small" icon="base-info" aria-label={label} />
      </HoverCard>
    </div>
  )
}
