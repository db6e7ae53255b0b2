/*
 * Shows the picture named by the preview store over the page, with a bar for going back and
 * sharing above it and one for downloading and recreating below. The store supplies the address
 * and whether the preview is open; the record behind the picture is looked up separately by its
 * id. Until that record is there, the picture shows with the back button alone, as the other
 * actions need it. Taps that reach the preview close it, so controls that should leave it open
 * stop them.
 */
import { useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { createFromImage } from '#/domain/posts/createFromImage'
import type { PostImage } from '#/domain/posts/model/postResources'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { canRecreate } from '#/domain/runs/actions/recreate'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { createShareActions } from '#/domain/share/createShareActions'
import { downloadResult } from '#/domain/share/downloadResult'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ImagePreview } from '#/ui-kit/media/ImagePreview'
import { useImagePreviewStore } from '#/ui-kit/media/useImagePreviewStore'
import styles from './ImagePreviewer.module.css'
import { usePreviewedImage } from './usePreviewedImage'

const BAR_PX = 80

/** The page's one picture preview; `openImagePreview` opens it. Stands once in the phone layout. */
export function ImagePreviewer() {
  // A negative `openIndex` means closed, and closing is done by setting it to -1. The hooks stand
  // before the early return, because React needs them called in the same order at every render.
  const { imageId, openIndex, src, setOpenIndex } = useImagePreviewStore()
  const image = usePreviewedImage(imageId)
  if (openIndex < 0) return null
  return (
    <ImagePreview
      src={src}
      alt={image?.seo?.title}
      onClose={() => setOpenIndex(-1)}
      bottomInset={image ? BAR_PX : 0}
      overlay={
        <>
          <header className={styles.head}>
            {/* The tap goes on to the preview, which closes. */}
            <Button type="shadow" icon="base-arrowLeft" aria-label={i18n.get('Common_Back_Action')} />
            {image && <ShareButton image={image} />}
          </header>
          {image && <ActionBar image={image} src={src} />}
        </>
      }
    />
  )
}

function ShareButton({ image }: { image: PostImage }) {
  const [isSharing, setIsSharing] = useState(false)

  async function share() {
    // Drops further taps while one share is under way; `aria-busy` tells assistive technology the
    // same.
    if (isSharing) return
    setIsSharing(true)
    await createShareActions().shareImage({ ...describeImageShare(image), shareOrigin: 'comment' })
    setIsSharing(false)
  }

  return (
    <Button
      type="shadow"
      icon="base-share"
      aria-label={i18n.get('Business_Share_Action')}
      aria-busy={isSharing}
      onClick={event => {
        // Without this the tap would go on to the preview and close it while the share is
        // starting.
        event.stopPropagation()
        share()
      }}
    />
  )
}

function ActionBar({ image, src }: { image: PostImage; src: string }) {
  function download() {
    // The download is handed over as a callback, so `requireLogin` decides whether and when it
    // runs. It saves the `src` on view, while the record supplies the id, the app and the tracking
    // fields.
    requireLogin('image_download_click', () =>
      downloadResult({
        imageSrc: src,
        imageId: image.id ?? '',
        app: appOfResult(image),
        withoutWatermark: isEmojiComposite(image),
        trackParam: {
          app_id: image.appId,
          origin: 'comment',
          user_scene: userSceneName(image),
          task_id: image.traceId,
        },
        // Shares the same picture as the button above, but under another origin, so the two can be
        // told apart.
        onTriggerShare: () =>
          createShareActions().shareImage({ ...describeImageShare(image), shareOrigin: 'download_trigger' }),
      }),
    )
  }

  /** What opens stands below the preview, so that goes first. */
  function createSame() {
    // Read through `getState()`, since a click handler needs no subscription to the store.
    useImagePreviewStore.getState().setOpenIndex(-1)
    createFromImage(image)
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: only keeps taps from closing.
    <footer className={styles.bar} onClick={event => event.stopPropagation()}>
      <button type="button" className={styles.download} onClick={download}>
        <SvgIcon icon="base-download" size={24} />
        {i18n.get('Business_Download_Action')}
      </button>
      {canRecreate(image) && (
        <Button size="large" className={styles.create} onClick={createSame}>
          {i18n.get('Common_Create_Button')}
        </Button>
      )}
    </footer>
  )
}
