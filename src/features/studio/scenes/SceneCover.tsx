/*
 * Draws the cover of an app, as a film or a resized picture, with a badge if the app is locked.
 * Children come last inside the same frame, which is how `PhotoSceneCard` lays its spinner over
 * the cover.
 */
import type { ReactNode } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { UseLimitVipBadgeSmall } from '#/domain/apps/cards/UseLimitVipBadge'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { classNames } from '#/ui-kit/classNames'
import styles from './SceneCover.module.css'

const WIDTH = '360'

interface SceneCoverProps {
  item: UserSceneItem
  /**
   * Concerns films; `PhotoSceneCard` turns it off for ID photos, which then play through once.
   */
  isLooped?: boolean
  className?: string
  children?: ReactNode
}

/** The picture or the silent film that stands for an app of a scene. */
export function SceneCover({ item, isLooped = true, className, children }: SceneCoverProps) {
  const isLocked = useIsAppLocked(item.resource)
  // A film keeps this address as it is, while a picture goes through `cdnImageUrl` to be resized
  // to `WIDTH`.
  const url = joinStaticBase(item.coverUrl)
  // The theme colour comes without its hash: 'A0B1C2' becomes '#A0B1C2'. If the sample image or
  // its colour is missing, no lone '#' is passed on.
  const { sampleImage } = item.resource.resource
  return (
    <span className={classNames(styles.cover, className)}>
      <CoverMedia
        src={isVideoFileName(url) ? url : cdnImageUrl(url, { resize: WIDTH })}
        color={sampleImage?.themeColor && `#${sampleImage.themeColor}`}
        videoProps={{ loop: isLooped }}
        className={styles.media}
      />
      {isLocked && <UseLimitVipBadgeSmall className={styles.badge} />}
      {children}
    </span>
  )
}
