/*
 * Shows the first view of a post's picture or film over a blurless data flow of its own: the page
 * asks for an address fitted to the screen, while the viewer gets one fitted to the frame and then
 * a full one with the watermark settings. Taps pass through a short wait before the viewer opens,
 * so that a double tap can call it off. Long presses here and in the viewer lead to the same
 * sharing of the whole post, whereas the viewer's download control works on the picture alone.
 * Below the frame, a toggle with its own state reveals what the picture was made from.
 */
import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { SampleMedia } from '#/domain/apps/cover/SampleMedia'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { InputsPill } from '#/domain/posts/cards/InputsPill'
import type { PostImage, PostView } from '#/domain/posts/model/postResources'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { createShareActions } from '#/domain/share/createShareActions'
import { ImageDownloadPlugin } from '#/domain/share/downloadPlugins'
import type { DownloadRequest } from '#/domain/share/downloadResult'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { useLongPress } from '#/ui-kit/hooks/useLongPress'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { describePost } from './describePost'
import styles from './PostDetailImage.module.css'

/** A second tap within this time belongs to a double tap. */
const SECOND_TAP_MS = 250
/**
 * Limits the opened list alone: of 6 input pictures it shows the first 4, while the pill still
 * receives all 6. Texts are not limited.
 */
const SHOWN_INPUTS = 4
const INPUT_PX = 120

interface PostDetailImageProps {
  post: PostView
  picture: PostImage
}

/** The picture or film of a post. A tap shows it alone, a long press offers to share it. */
export function PostDetailImage({ post, picture }: PostDetailImageProps) {
  const frameRef = useRef<HTMLButtonElement>(null)
  const viewerTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // An emoji composite is told apart here as well as in the download request below, so both have
  // to use the same test.
  const watermarkProps = useWatermarkParams({ dy: '40' }, isEmojiComposite(picture))
  const { url: full, width, height } = picture
  const isVideo = isVideoUrl(full)
  const press = useLongPress(true, () => sharePicture(post))

  // A tap less than 250 ms before the component goes away leaves a wait running, and this ends it.
  // The ref is read at cleanup, so it holds the latest timer.
  useEffect(() => () => clearTimeout(viewerTimer.current), [])

  // The first tap starts a wait, and a second one during it cancels the viewer. Taps at 0 and 200
  // ms open nothing; taps at 0 and 300 ms open it at 250 ms. Both branches clear the ref, because
  // a timer id left in it would make the next tap look like a second one. A film goes through the
  // same wait but never opens the viewer.
  function handleClick() {
    if (viewerTimer.current) {
      clearTimeout(viewerTimer.current)
      viewerTimer.current = undefined
      return
    }
    viewerTimer.current = setTimeout(() => {
      viewerTimer.current = undefined
      if (!isVideo) openViewer()
    }, SECOND_TAP_MS)
  }

  const screenWidth = useScreenWidth()

  // Measures the frame when the wait is over, not at the tap, so the position is right even if the
  // page scrolled in between. The measured box is relative to the window and tells the viewer
  // where the picture stood.
  function openViewer() {
    const frame = frameRef.current
    if (!frame) return
    const { x, y, width: shownWidth, height: shownHeight } = frame.getBoundingClientRect()
    openStack(PopupId.ImageViewer, {
      src: fittingImageUrl(full, shownWidth),
      hiResSrc: cdnImageUrl(full, { watermarkProps }),
      pos: { x, y, width: shownWidth, height: shownHeight, radius: 0 },
      hiddenControl: frame,
      onLongPress: () => sharePicture(post),
      plugin: <ImageDownloadPlugin downloadImageParams={describeDownload(picture)} />,
    })
  }

  // A ratio of 0 or NaN falls back to 1, as with 0 / 0, so the stage still has a shape; 1200 / 800
  // gives 1.5.
  return (
    <div className={styles.stage} style={{ '--ratio': width / height || 1 } as CSSProperties}>
      <ColorBackdrop src={picture.stillUrl} className={styles.glow} />
      <button
        ref={frameRef}
        type="button"
        className={styles.frame}
        aria-label={post.content || i18n.get('Common_Picture_Label')}
        onClick={handleClick}
        {...press}
      >
        <SampleMedia src={isVideo ? full : fittingImageUrl(full, screenWidth)} poster={picture.stillUrl} />
      </button>
      <Inputs picture={picture} />
    </div>
  )
}

/** What the picture was made from: small at first, and large after a tap. */
function Inputs({ picture }: { picture: PostImage }) {
  const [isOpen, setIsOpen] = useState(false)
  const { images, texts } = picture.inputs
  // Empty texts are dropped first, so that they neither count as an input nor appear as blank
  // paragraphs.
  const words = texts.filter(Boolean)
  // Has to stay below useState: hooks must run in the same order in each render, also when there
  // is nothing to show.
  if (images.length + words.length === 0) return null

  // isOpen still holds the value from before the tap, so the early return is the closing case and
  // a view is reported at each opening.
  function toggle() {
    setIsOpen(!isOpen)
    if (isOpen) return
    tracker.action.image_input_view({
      app_id: picture.appInfo?.id,
      image_id: picture.id ?? '',
      origin: 'post_detail',
    })
  }

  // With pictures, the opened inputs stand above the button, texts included, and the pill stays.
  // With texts alone there is no such list: the button itself swaps its pill for the words, one
  // per line.
  return (
    <>
      {isOpen && images.length > 0 && (
        <div className={styles.inputs}>
          {images.slice(0, SHOWN_INPUTS).map(image => (
            <AutoplayMedia
              key={image}
              src={fittingImageUrl(image, INPUT_PX)}
              alt=""
              className={styles.input}
            />
          ))}
          {words.map(text => (
            <p key={text} dir="auto">
              {text}
            </p>
          ))}
        </div>
      )}
      <button
        type="button"
        className={styles.toggle}
        aria-expanded={isOpen}
        aria-label={[i18n.get('Result_Information'), ...words.slice(0, 1)].join(': ')}
        onClick={toggle}
      >
        {isOpen && images.length === 0 ? (
          <span dir="auto" className={styles.words}>
            {words.join('\n')}
          </span>
        ) : (
          <InputsPill images={images} texts={words} />
        )}
      </button>
    </>
  )
}

/**
 * Does nothing outside the app, or while the share popup is already open, so a repeated long press
 * doesn't stack a second one.
 */
function sharePicture(post: PostView): void {
  if (platform.isInApp && !isPopupOpen(PopupId.Share2AppPopup))
    void createShareActions().sharePost(describePost(post))
}

function describeDownload(picture: PostImage): DownloadRequest {
  return {
    imageSrc: picture.url,
    imageId: picture.id ?? '',
    app: appOfResult(picture),
    withoutWatermark: isEmojiComposite(picture),
    trackParam: {
      task_id: picture.traceId,
      app_id: picture.appId,
      origin: 'postDetail',
      user_scene: userSceneName(picture),
    },
    // Runs when the download flow calls for it, and shares the picture rather than the post, with
    // its own origin in place of the one from describeImageShare.
    onTriggerShare: () =>
      void createShareActions().shareImage({
        ...describeImageShare(picture),
        shareOrigin: 'download_trigger',
      }),
  }
}
