/*
 * Resolves the id in an address to a picture and shows it with its author, a button to create from
 * it and a viewer that opens on a press. The hook at the end does the loading: it hands back an
 * image, or reports the failure and goes home after a pause. Until an image is there the page is a
 * skeleton, so the parts below can rely on having one. Downloads and shares are described from
 * that same image.
 */
import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { SampleMedia } from '#/domain/apps/cover/SampleMedia'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { InstallBanner } from '#/domain/install/InstallBanner'
import { createFromImage } from '#/domain/posts/createFromImage'
import type { PostImage } from '#/domain/posts/model/postResources'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { canRecreate } from '#/domain/runs/actions/recreate'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { readResult } from '#/domain/runs/model/readResult'
import { SourceType } from '#/domain/runs/model/taskTypes'
import { createShareActions } from '#/domain/share/createShareActions'
import { ImageDownloadPlugin } from '#/domain/share/downloadPlugins'
import type { DownloadRequest } from '#/domain/share/downloadResult'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { resultApi } from '#/foundation/api/resultApi'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { loadPage } from '#/navigation/history/historySync'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { PageSkeleton } from '#/ui-kit/feedback/PageSkeleton'
import { useMediaRatio } from '#/ui-kit/media/useMediaRatio'
import { ImageDetailHeader } from './ImageDetailHeader'
import styles from './ImageDetailPage.module.css'

const CORNER_PX = 20
/**
 * One or more letters or digits in either case: "aB3" passes, while an empty id or "a/b" is turned
 * down without a request.
 */
const IMAGE_ID = /^[a-z\d]+$/i
/**
 * Compared with the code of a failed reply, and also used for an id that IMAGE_ID turns down, so
 * both end in the same message.
 */
const NO_SUCH_IMAGE = 333002
/** Loading the home page takes the toast away: first there is time to read it. */
const READING_MS = 2500

/** The page that shared links to pictures lead to: the result, who made it, and a way to make one's own. */
export function ImageDetailPage({ imageId }: { imageId: Id | ShortId }) {
  // Undefined while loading and also after a failure, so the skeleton stays up while the error
  // toast is read.
  const image = useImageDetail(imageId)

  if (!image) return <PageSkeleton page="picture" onBack={() => void loadPage('/')} />
  return (
    <div className={styles.page}>
      <ImageDetailHeader data={image} />
      <ImageView image={image} />
      <footer className={styles.bar}>
        {canRecreate(image) && (
          <Button size="large" block onClick={() => createFromImage(image)}>
            {i18n.get('Common_Create_Button')}
          </Button>
        )}
      </footer>
      <InstallBanner lift={60} />
    </div>
  )
}

/**
 * Gathers what the download plugin needs. The src is passed in, so the file offered is the one on
 * the stage, watermark settings included.
 */
const describeDownload = (image: PostImage, imageSrc: string): DownloadRequest => ({
  imageSrc,
  imageId: image.id ?? '',
  app: appOfResult(image),
  withoutWatermark: isEmojiComposite(image),
  trackParam: {
    task_id: image.traceId,
    app_id: image.appId,
    origin: 'imageDetail',
    user_scene: userSceneName(image),
  },
  // A function, so the share is described and started when the plugin calls it, not when the
  // viewer opens.
  onTriggerShare: () =>
    void createShareActions().shareImage({ ...describeImageShare(image), shareOrigin: 'download_trigger' }),
})

function ImageView({ image }: { image: PostImage }) {
  const frameRef = useRef<HTMLButtonElement>(null)
  // Uses the same emoji test as withoutWatermark in describeDownload; the two should change
  // together.
  const watermarkProps = useWatermarkParams({ dy: '20' }, isEmojiComposite(image))
  const src = cdnImageUrl(image.url, { watermarkProps })
  const still = image.stillUrl
  // A size that is not known makes the division NaN, and the ratio falls back to 1 until the media
  // reports its own; 600 by 800 starts at 0.75.
  const { ratio, watchMedia } = useMediaRatio(image.width / image.height || 1)

  function openViewer() {
    const frame = frameRef.current
    const viewer = isVideoUrl(src) ? PopupId.VideoViewer : PopupId.ImageViewer
    // Face swap results never open a viewer, nor does anything whose viewer screen is not built.
    // The button stays, but a press does nothing.
    if (!frame || image.sourceType === SourceType.Faceswap || !isScreenBuilt(viewer)) return
    // Measured at the press, because the rectangle is relative to the viewport and changes with
    // scrolling.
    const { x, y, width, height } = frame.getBoundingClientRect()
    const pos = { x, y, width, height, radius: CORNER_PX }
    openStack(viewer, {
      src,
      coverSrc: still,
      pos,
      hiddenControl: frame,
      plugin: <ImageDownloadPlugin downloadImageParams={describeDownload(image, src)} />,
    })
  }

  return (
    <main className={styles.stage} style={{ '--ratio': ratio } as CSSProperties}>
      <ColorBackdrop src={still} className={styles.glow} />
      <button
        ref={frameRef}
        type="button"
        className={styles.frame}
        aria-label={image.seo?.title}
        onClick={openViewer}
        {...watchMedia}
      >
        <SampleMedia src={src} poster={still} alt={image.seo?.title} />
      </button>
    </main>
  )
}

/** The picture that an address names. One that cannot be shown leads home. */
function useImageDetail(imageId: Id | ShortId): PostImage | undefined {
  const [image, setImage] = useState<PostImage>()

  useEffect(() => {
    // Belongs to one run of the effect. The cleanup clears it, so a late reply for an earlier id
    // can neither set the image nor lead home.
    let isCurrent = true
    // Takes a reply with an error code, a rejected request or the object made below for a bad id,
    // which is why the reason is unknown and its code is read with care.
    const leave = (reason: unknown) => {
      // Logged before the check, so a failure is on record even if the user has moved on.
      logger.error(LogCategory.GALLERY_DETAIL, `The picture ${imageId} cannot be shown`, reason)
      if (!isCurrent) return
      const isGone = (reason as { code?: number } | undefined)?.code === NO_SUCH_IMAGE
      Toast.error(isGone ? i18n.get('Search_NoImagesFound_Text') : errorText(reason))
      // Checked once more when the time is up: whoever leaves within those 2.5 seconds must not be
      // pulled to the home page.
      setTimeout(() => isCurrent && loadPage('/'), READING_MS)
    }
    if (IMAGE_ID.test(imageId)) {
      resultApi.find(imageId).then(reply => {
        // A reply can arrive and still be a failure: a code other than 0, or no data, goes the
        // same way as a rejected request.
        if (reply.code !== 0 || !reply.data) leave(reply)
        else if (isCurrent) setImage(readResult(reply.data))
      }, leave)
    } else leave({ code: NO_SUCH_IMAGE })
    // Runs on a new id and on unmount. It does not cancel the request; it only makes its result
    // count for nothing here.
    return () => {
      isCurrent = false
    }
  }, [imageId])

  return image
}
