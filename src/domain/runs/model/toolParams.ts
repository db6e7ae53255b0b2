/*
 * Reads the stored JSON parameters of tool runs back into the inputs they were made from. Each
 * function parses the text by itself and keeps no state; missing fields lead to empty lists or
 * strings instead of errors. Asset addresses are completed with the path stored beside them, where
 * there is one.
 */
import { listOf, readObject } from '#/domain/apps/model/storedParam'
import type { Id } from '#/foundation/api/records/common'
import type { SwapParams, ToolBody } from '#/foundation/api/records/runs'
import { prefixedAssetUrl } from '#/foundation/media/assetUrls'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { type RunInput, type RunInputs, thumbnail } from './runInputs'

/** The picture of a template face swap. */
export function parseFaceSwapParam(text?: string): RunInputs {
  const images = listOf(readObject<SwapParams>(text)?.images)
  return {
    images: images.map(({ imageUrl, path }) => thumbnail(prefixedAssetUrl(imageUrl, path))),
    texts: [],
  }
}

/**
 * An imageId of '' means that the parameters name no earlier result.
 */
export function parseAtomicParam(text?: string): RunInputs {
  const param = readObject<ToolBody>(text)
  const images = listOf(param?.imageParamList)
  return {
    images: images.map(({ imageUrl, path }) => thumbnail(prefixedAssetUrl(imageUrl, path))),
    texts: [],
    imageId: param?.imageId ?? '',
  }
}

/**
 * The source picture has a field of its own here, so the list holds one image or none.
 */
export function parseChangeBackgroundParam(text?: string): RunInputs {
  const origin = readObject<ToolBody>(text)?.changeBackgroundOrigin
  return { images: origin ? [thumbnail(prefixedAssetUrl(origin))] : [], texts: [], imageId: '' }
}

export function parseVideoEnhanceParam(text?: string): RunInputs {
  const param = readObject<ToolBody>(text)
  // A video is shown by its cover if it has one, otherwise by its own address. For a picture the
  // cover is ignored.
  const files = listOf(param?.imageParamList).map(({ imageUrl, cover, path }) =>
    prefixedAssetUrl(isVideoFileName(imageUrl) && cover ? cover : imageUrl, path),
  )
  // Without a stored resolution the key videoResolution is left out, not set to undefined.
  return {
    images: files.map(thumbnail),
    texts: [],
    imageId: param?.imageId ?? '',
    ...(param?.videoSpecs?.resolution && { videoResolution: param.videoSpecs.resolution }),
  }
}

/**
 * Gives exactly one entry, even for parameters without a video; its addresses are then empty. The
 * caller's imageId becomes the key. Unlike in parseVideoEnhanceParam, a missing cover leaves the
 * image empty, because the video has its own field.
 */
export function videoEnhanceEntries(text: string | undefined, imageId: Id): RunInput[] {
  const [video] = listOf(readObject<ToolBody>(text)?.imageParamList)
  return [
    {
      key: imageId,
      compType: 'video',
      image: (video?.cover && prefixedAssetUrl(video.cover, video.path)) || '',
      videoSrc: prefixedAssetUrl(video?.imageUrl, video?.path) ?? '',
    },
  ]
}

/** What an image-to-video run needs to be started again; nothing when its source picture is unknown. */
export function parseReVideoParam(text?: string) {
  const param = readObject<ToolBody>(text)
  if (!param?.imageId) return
  // An address that can't be built becomes '', so positions hold and the first entry still belongs
  // to the first picture.
  const images = listOf(param.imageParamList).map(
    ({ imageUrl, path }) => prefixedAssetUrl(imageUrl, path) ?? '',
  )
  return { imageId: param.imageId, images }
}
