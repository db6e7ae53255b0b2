/*
 * Shows one gallery as a wall of films under a header with its name. The component creates the
 * list store, opens it after mounting and hands it to TemplateWall, which loads further pages from
 * it. Replies of the server carry the name as well, and it flows back into the header through a
 * callback.
 */
import { useEffect, useRef, useState } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createGalleryList } from './createTemplateList'
import styles from './FaceSwapFeed.module.css'
import { TemplateWall } from './TemplateWall'

export interface VideoGalleryProps {
  videoGalleryId: Id
  title?: string
}

/** What one of the studio's film galleries holds. */
export function VideoGallery({ videoGalleryId, title }: VideoGalleryProps) {
  // Without a title the header stays empty until the first reply brings a name.
  const [name, setName] = useState(title)
  // Created once per mount, so the list survives redraws and keeps the id it began with. A title
  // that was passed in wins over the server's name, on later pages too.
  const [templates] = useState(() => createGalleryList(videoGalleryId, given => setName(title || given)))
  const scrollRef = useRef<HTMLDivElement>(null)
  const goBack = usePopupBack(PopupId.VideoGalleryFeedPopup, '/studio')
  const isLogin = useIsLogin()

  // The empty label must match the labelId given to the wall below, which looks up its list under
  // that key.
  useEffect(() => templates.getState().open(''), [templates])

  return (
    <div className={styles.page}>
      <Header
        onBack={goBack}
        title={
          name ? (
            <span className={styles.name}>
              <SvgIcon icon="base-topic-line" size={20} className={styles.sign} />
              <bdi>{name}</bdi>
            </span>
          ) : undefined
        }
        end={isLogin && <TaskEntranceButton />}
      />
      <div ref={scrollRef} className={styles.pane} data-label-id={videoGalleryId} data-label-name={name}>
        <TemplateWall
          templates={templates}
          labelId=""
          scrollRef={scrollRef}
          galleryId={videoGalleryId}
          origin="appgallery"
        />
      </div>
    </div>
  )
}
