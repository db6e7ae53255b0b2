import type { Application } from '#/foundation/api/records/apps'
import { clamp } from '#/foundation/util/clamp'
import { parseSizeTag } from '../model/resultSize'

const NARROWEST = 1.2
const WIDEST = 2

/** The shape of an app's sample cover: twice as wide as its result, as far as that fits on a phone. */
export function coverRatio({ sampleImage }: Application): number {
  const { width, height } = parseSizeTag(sampleImage?.creationInfo)
  return clamp((2 * width) / height || WIDEST, NARROWEST, WIDEST)
}
