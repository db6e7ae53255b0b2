/*
 * Turns the records of tool runs into file addresses and readable parameters. AtomicTask joins the
 * path of each result to the static base; its subclasses change the parser or the source of the
 * still picture. FaceSwapVideoTask stands apart and builds its addresses from file names with
 * videoTemplateUrl. The address methods take the first image unless given another, and answer an
 * empty string as long as the task has not succeeded.
 */
import { readObject } from '#/domain/apps/model/storedParam'
import type { SwapParams } from '#/foundation/api/records/runs'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl, joinStaticBase, videoTemplateUrl } from '#/foundation/media/assetUrls'
import { isVideoUrl } from '#/foundation/media/mediaInfo'
import { BaseTask, type TaskJson } from './BaseTask'
import type { ParamEntry, SimpleParam } from './creationParams'
import { taskTypeToTool } from './studioTools'
import {
  parseAtomicParam,
  parseChangeBackgroundParam,
  parseFaceSwapParam,
  parseVideoEnhanceParam,
  videoEnhanceEntries,
} from './toolParams'

const ENHANCED_VIDEO_FOLDER = 'assets/atomic_power/res/'

/** A run of a one-step tool. Each result names its own path. */
export class AtomicTask extends BaseTask {
  /**
   * The tool's name serves as the app id; types without a tool have none.
   */
  get appId(): string | undefined {
    return taskTypeToTool[this.type]
  }
  get isVideoResult() {
    return isVideoUrl(this.images[0]?.image ?? '')
  }

  getUrl(image = this.images[0]) {
    return this.isSuccess && image ? joinStaticBase(image.path ?? '') : ''
  }
  getImageUrl(image = this.images[0]) {
    return this.getUrl(image)
  }
  /** The picture that lies beside a video; any other result is its own. */
  getVideoUrl(image = this.images[0]) {
    const path = image?.path ?? ''
    // Path 'a/b/clip.mp4' with cover 'c.jpg' gives 'a/b/c.jpg'. Without a slash there is no folder
    // to cut out, so the result's own address is used.
    if (!this.isSuccess || !path.includes('mp4') || !path.includes('/')) return this.getUrl(image)
    return joinStaticBase(path.slice(0, path.lastIndexOf('/') + 1) + (image?.cover ?? ''))
  }
  getWatermarkUrl(image = this.images[0]) {
    if (!this.isSuccess || !image?.watermark) return ''
    // The marked copy is not looked up beside the result's path but by app, version and file name.
    return appImageUrl(image.appId, image.appVersionId, image.watermark)
  }

  protected readSimpleParam({ param }: ResultImage): SimpleParam {
    return parseAtomicParam(param)
  }
  /**
   * The whole parameter is a single entry: the first input picture, under the result's id.
   */
  protected readWholeParam(image: ResultImage): ParamEntry[] {
    return [{ key: image.id ?? '', compType: 'image', image: this.parseSimpleParam(image).images[0] }]
  }
}

export class ChangeBackgroundTask extends AtomicTask {
  protected override readSimpleParam({ param }: ResultImage) {
    return parseChangeBackgroundParam(param)
  }
}

/** A picture turned into a video. */
export class SimpleVideoTask extends AtomicTask {
  /**
   * The inherited method would answer the video file itself. getVideoUrl must not call getImageUrl
   * in turn, or the two would never end.
   */
  override getImageUrl(image = this.images[0]) {
    return this.getVideoUrl(image)
  }
}

export class VideoEnhanceTask extends AtomicTask {
  /**
   * The cover comes from one fixed folder, not from the folder of the result's path.
   */
  override getImageUrl(image = this.images[0]) {
    return this.isSuccess && image?.cover ? joinStaticBase(ENHANCED_VIDEO_FOLDER + image.cover) : ''
  }

  protected override readSimpleParam({ param }: ResultImage) {
    return parseVideoEnhanceParam(param)
  }
  protected override readWholeParam({ param, id = '' }: ResultImage) {
    return videoEnhanceEntries(param, id)
  }
}

/** A face put into a video template. Its files lie in the templates' folder. */
export class FaceSwapVideoTask extends BaseTask {
  constructor(json: TaskJson) {
    super(json)
    // Set after super, so it holds whatever the base constructor made of the record.
    this.isVideo = true
  }

  /**
   * The template stands in for the app. It is read from the first image's stored param, and is
   * undefined when that gives no object.
   */
  get appId() {
    return readObject<SwapParams>(this.images[0]?.param)?.templateId
  }
  get isVideoResult() {
    return true
  }

  getUrl(image = this.images[0]) {
    return this.#fileUrl(image?.image)
  }
  getImageUrl(image = this.images[0]) {
    return this.#fileUrl(image?.cover)
  }
  /**
   * Answers the video itself, where AtomicTask's method of this name answers the picture beside
   * it.
   */
  getVideoUrl(image = this.images[0]) {
    return this.getUrl(image)
  }
  getWatermarkUrl(image = this.images[0]) {
    return this.#fileUrl(image?.watermark)
  }

  /**
   * The one gate for all addresses of this class: no success or no file name gives an empty
   * string.
   */
  #fileUrl(file?: string) {
    return this.isSuccess && file ? videoTemplateUrl(file) : ''
  }

  protected readSimpleParam({ param }: ResultImage) {
    return parseFaceSwapParam(param)
  }
  protected readWholeParam(image: ResultImage): ParamEntry[] {
    return [{ key: image.id ?? '', compType: 'image', image: this.parseSimpleParam(image).images[0] }]
  }
}
