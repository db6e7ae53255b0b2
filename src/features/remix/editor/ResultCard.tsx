/*
 * Shows the app's result as a card, be it an image or a video, and opens the results at a tap when
 * there are works. What is shown comes from those works, the original's sample or a placeholder,
 * depending on whether the copy has been changed and how the last test ended. The frame takes its
 * proportions from a known size, so it has its shape before the media has loaded.
 */
import type { CSSProperties } from 'react'
import { tracker } from '#/analytics/tracker'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { useFormCatalogue } from '#/domain/build/form/useFormCatalogue'
import { publishObstacle } from '#/domain/build/publishObstacle'
import { versionWorks } from '#/domain/build/versionWorks'
import { findItem } from '#/domain/forms/model/FormItem'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { filterFacts } from '../remixFacts'
import type { SourceSample } from './loadSourceSample'
import styles from './ResultCard.module.css'

const WIDTH_PX = 300

interface ResultCardProps {
  /** Nothing while it is on its way. */
  sample?: SourceSample
  origin?: string
}

/** What comes out: the original's result until something has changed, then one's own. */
export function ResultCard({ sample, origin }: ResultCardProps) {
  const draft = useFormDraft()
  const items = useFormDraft(state => state.content)
  const test = useFormDraft(state => state.test)
  const isModified = useFormDraft(publishObstacle) !== 'copy'
  const sizes = useFormCatalogue(state => state.sizes)
  const app = useFormDraft(state => state.app)
  const works = useFormDraft(state => state.works)
  const { images } = versionWorks({ app, works })
  // While a test runs this is true, and without a test it is undefined; neither counts as failed.
  const hasFailed = test?.isRunning === false
  const own = hasFailed ? undefined : images[0]
  // An own result brings its width and height; otherwise the form's size is looked up in the
  // catalogue, which may not have it.
  const size = own ?? sizes.find(({ sizeId }) => sizeId === findItem(items, 'size')?.sizeId)
  const placeholder =
    findItem(items, 'videoGen') && !hasFailed
      ? brandResources.image.Remix_Video_Update_Bg
      : brandResources.image.Remix_Image_Update_Bg
  // Without a sample, an unchanged copy leaves src undefined, and the skeleton shows. A sample
  // with an empty result gets the placeholder instead, so that the skeleton doesn't stay for good.
  const src = own?.url ?? (isModified || hasFailed ? placeholder : sample && (sample.result || placeholder))

  function openResults() {
    const facts = filterFacts(draft)
    tracker.action.result_click(facts)
    tracker.action.result_pop_show({ ...facts, origin: 'edit_result' })
    openStack(PopupId.RemixGenResult, { draft, origin })
  }

  // A size of 768 by 1024 gives 0.75, the same as the fallback.
  const ratio = size ? size.width / size.height : 3 / 4
  const content = (
    <>
      {src ? <Result src={src} /> : <Skeleton shape="picture" className={styles.media} />}
      <span className={styles.label}>{i18n.get('Remix_Result')}</span>
      <LoadingOverlay isLoading={test?.isRunning ?? false} overlayOpacity={0.5} />
    </>
  )
  const frame = { className: styles.card, style: { '--ratio': ratio } as CSSProperties }
  // Asks for images, not own: after a failed test the placeholder shows, yet earlier results can
  // still be opened.
  if (!images.length) return <div {...frame}>{content}</div>
  return (
    <button type="button" {...frame} onClick={openResults}>
      {content}
    </button>
  )
}

function Result({ src }: { src: string }) {
  if (isVideoUrl(src))
    return <AutoplayMedia src={src} alt="" videoParam={{ loop: true }} className={styles.media} />
  // The key makes a new element for a new address, so nothing of the old picture's loading is
  // carried over. An SVG scales by itself and is taken as it is.
  return (
    <BaseImage
      key={src}
      src={src.endsWith('.svg') ? src : fittingImageUrl(src, WIDTH_PX)}
      loader
      opacityAnimation
      className={styles.media}
    />
  )
}
