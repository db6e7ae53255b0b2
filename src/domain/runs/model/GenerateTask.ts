/*
 * Gives the records of app runs their file addresses and reads back what went into them. The
 * address methods of the plain run meet in `fileUrl`, which answers with an empty string until the
 * task has succeeded. The readers of inputs go through `readCreation`, the one step that
 * subclasses replace where stored workflow parameters must first take the shape of a form. An
 * enhancement also redirects its addresses to the related picture while there is no result of its
 * own.
 */
import { nodeToFormItems } from '#/domain/apps/model/appGraph'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { BaseTask, type TaskJson } from './BaseTask'
import { parseSimpleParam, parseWholeParam, type StoredCreation } from './creationParams'
import { SourceType, TaskType } from './taskTypes'

const VIDEO_TYPES = [TaskType.VIDEO_GENERATE, TaskType.FACE_SWAP_NEW, TaskType.VIDEO_SWAP_GENERATE]

/** A run of an app. Its files lie in the app's picture folder. */
export class GenerateTask extends BaseTask {
  constructor(json: TaskJson) {
    super(json)
    // Must follow `super`, which fills `images`; the file's ending then wins over any `isVideo` in
    // the JSON.
    this.isVideo = this.images[0]?.image?.endsWith('mp4') ?? false
  }

  get appId() {
    return this.images[0]?.appId
  }
  get isVideoResult() {
    return isVideoUrl(this.images[0]?.image ?? '')
  }
  get isOptimized() {
    return Boolean(this.images[0]?.optimizedOperate)
  }
  /** May the picture be enhanced? */
  get isOptimizable() {
    const [image] = this.images
    return (
      this.isSuccess &&
      !this.isOptimized &&
      !VIDEO_TYPES.includes(this.type) &&
      image?.sourceType !== SourceType.COMPOSITE_GENERATE &&
      !image?.image?.endsWith('.mp4')
    )
  }

  getUrl(image = this.images[0]) {
    return this.fileUrl(image, image?.image)
  }
  getImageUrl(image = this.images[0]) {
    // `||` also passes over an empty cover: `r.mp4` with cover `r.jpg` gives `r.jpg`, without one
    // `r.mp4`.
    return this.fileUrl(image, image?.cover || image?.image)
  }
  getVideoUrl(image = this.images[0]) {
    return this.fileUrl(image, image?.image)
  }
  getWatermarkUrl(image = this.images[0]) {
    return this.fileUrl(image, image?.watermark)
  }

  protected fileUrl(image?: ResultImage, file?: string) {
    return this.isSuccess && image && file ? appImageUrl(image.appId, image.appVersionId, file) : ''
  }

  protected readSimpleParam(image: ResultImage) {
    // The theme colour is stored beside the parameters, not in them.
    return { ...parseSimpleParam(this.readCreation(image)), themeColor: image.themeColor }
  }
  protected readWholeParam(image: ResultImage) {
    return parseWholeParam(this.readCreation(image))
  }
  protected readCreation({ param, appInfo }: ResultImage): StoredCreation {
    return { param, form: appInfo?.form }
  }
}

/** A run of a workflow app. */
export class NodeTask extends GenerateTask {
  protected override readCreation(image: ResultImage) {
    return toFormCreation(image)
  }
}

/** An enhancement. While it runs, and when it fails, the plain picture is shown. */
export class OptimizeTask extends GenerateTask {
  /**
   * With this, `isOptimizable` is false in every state, so an enhancement can't be enhanced again.
   */
  override get isOptimized() {
    return this.isSuccess
  }

  override getUrl(image = this.images[0]) {
    // Waiting, running or failed. A deleted task is none of these and gets an empty address from
    // `super`.
    const isSourceShown = this.isPending || (this.isDone && !this.isSuccess)
    return isSourceShown && image?.relatedImage ? this.getOriginUrl(image) : super.getUrl(image)
  }
  override getImageUrl(image = this.images[0]) {
    // Passes over the cover, unlike the plain run.
    return this.getUrl(image)
  }
  getOriginUrl(image = this.images[0]) {
    const { appId, appVersionId, image: file } = image?.relatedImage ?? {}
    return appImageUrl(appId, appVersionId, file)
  }

  protected override readCreation(image: ResultImage) {
    return image.appInfo && isNodeApp(image.appInfo) ? toFormCreation(image) : super.readCreation(image)
  }
}

const toFormCreation = ({ param, appInfo }: ResultImage): StoredCreation => ({
  param: JSON.stringify(nodeParamToForm(param)),
  form: JSON.stringify(nodeToFormItems(appInfo?.node)),
})
