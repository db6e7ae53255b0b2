import type { CSSProperties } from 'react'
import { tracker } from '#/analytics/tracker'
import { filterFacts } from '#/domain/build/appFacts'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { useVersionWorks } from '#/domain/build/useVersionWorks'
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
import type { SourceSample } from './loadSourceSample'
import styles from './ResultCard.module.css'
import { useIsModified } from './useIsModified'

const WIDTH_PX = 300

interface ResultCardProps {
  /** Nothing while it is on its way. */
  sample?: SourceSample
  origin?: string
}

/** What comes out: the original's result until something has changed, then one's own. */
export function ResultCard({ sample, origin }: ResultCardProps) {
  const buildData = useBuildStore(state => state.buildData)
  const imageSizes = useBuildStore(state => state.imageSizes)
  const versionId = useBuildStore(state => state.versionId)
  const isGenerating = useBuildStore(state => state.isGenerating)
  const isGenerateError = useBuildStore(state => state.isGenerateError)
  const isModified = useIsModified()
  const { images } = useVersionWorks(versionId)
  const own = isGenerateError ? undefined : images[0]
  const size = own ?? imageSizes.find(({ sizeId }) => sizeId === findItem(buildData, 'size')?.sizeId)
  const placeholder =
    findItem(buildData, 'videoGen') && !isGenerateError
      ? brandResources.image.Remix_Video_Update_Bg
      : brandResources.image.Remix_Image_Update_Bg
  const src =
    own?.url ?? (isModified || isGenerateError ? placeholder : sample && (sample.result || placeholder))

  function openResults() {
    const facts = filterFacts()
    tracker.action.result_click(facts)
    tracker.action.result_pop_show({ ...facts, origin: 'edit_result' })
    openStack(PopupId.RemixGenResult, { origin })
  }

  const ratio = size ? size.width / size.height : 3 / 4
  const content = (
    <>
      {src ? <Result src={src} /> : <Skeleton shape="picture" className={styles.media} />}
      <span className={styles.label}>{i18n.get('Remix_Result')}</span>
      <LoadingOverlay isLoading={isGenerating} overlayOpacity={0.5} />
    </>
  )
  const frame = { className: styles.card, style: { '--ratio': ratio } as CSSProperties }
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
