/*
 * Opens the viewer for a draft whose card was pressed: one for videos or one for images. Both get
 * the card's place on the screen, the card element itself, a backdrop made from the thumbnail and
 * the tools for a result. Saving from those tools goes through `describeDownload`, which gathers
 * what `downloadResult` needs, along with a way to go on to sharing.
 */
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { appOfResult } from '#/domain/apps/model/appOfResult'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import { resultTools } from '#/domain/runs/resultTools'
import { createShareActions } from '#/domain/share/createShareActions'
import { type DownloadRequest, downloadResult } from '#/domain/share/downloadResult'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { DraftMedia } from './DraftImageCard'
import styles from './openDraft.module.css'

const RADIUS_PX = 12

/**
 * Made once for the module. Made inside `openDraft`, it would be a new component type at each
 * call, and React would treat it as unrelated to the last one.
 */
const ResultTools = createLazyComponent(async () => ({ default: await resultTools.load() }))

/** Shows a draft like any other result: its picture flies out of the grid into its page. */
export function openDraft(media: DraftMedia): void {
  const { imageInfo, thumbnailSrc, hiResSrc, element } = media
  // Measured at the moment of the press and relative to the viewport; a place kept from earlier
  // would be wrong after scrolling.
  const { x, y, width, height } = element.getBoundingClientRect()
  const viewer = {
    pos: { x, y, width, height, radius: RADIUS_PX },
    objectFit: 'cover' as const,
    hiddenControl: element,
    backdrop: <ColorBackdrop src={thumbnailSrc} className={styles.backdrop} />,
    plugin: <ResultTools image={imageInfo} onSave={() => void downloadResult(describeDownload(media))} />,
  }
  // The card makes the same test on the same address, so card and viewer agree on what is a video.
  // The thumbnail becomes the cover of a video or the first source of an image.
  if (isVideoFileName(hiResSrc)) {
    openStack(PopupId.VideoViewer, { ...viewer, src: hiResSrc, coverSrc: thumbnailSrc })
  } else {
    openStack(PopupId.ImageViewer, { ...viewer, src: thumbnailSrc, hiResSrc })
  }
}

function describeDownload({ imageInfo, thumbnailSrc, hiResSrc }: DraftMedia): DownloadRequest {
  const { id, task, makerId, watermarkUrl } = imageInfo
  const ability_name = getResultAbility(imageInfo)
  const user_scene = userSceneName(imageInfo)
  // An empty `hiResSrc` falls back to the thumbnail, so there is still something to save.
  return {
    imageSrc: hiResSrc || thumbnailSrc,
    imageId: id,
    app: appOfResult(imageInfo),
    withoutWatermark: isEmojiComposite(imageInfo),
    watermarkUrl,
    trackParam: {
      app_id: makerId,
      origin: 'draft',
      task_id: task.traceId,
      user_scene,
      ability_name,
    },
    // The share actions are created when sharing is triggered, not when the viewer opens. The
    // spread comes first, so the origin and source given here win over those from
    // `describeImageShare`.
    onTriggerShare: () =>
      void createShareActions().shareImage({
        ...describeImageShare(imageInfo),
        shareOrigin: 'download_trigger',
        imageSrc: hiResSrc,
        hiddenDeleteBtn: true,
      }),
  }
}
