/*
 * Builds an image record from the fields that every caller must give and defaults for the rest.
 */
import type { Image } from '../keeping/World'

type Given =
  | 'id'
  | 'shortId'
  | 'userId'
  | 'traceId'
  | 'appId'
  | 'appVersionId'
  | 'image'
  | 'param'
  | 'creationInfo'
  | 'themeColor'
  | 'createDate'

/** A picture that nobody has liked, shared or published yet. */
export function createImage(fields: Pick<Image, Given> & Partial<Image>): Image {
  // `fields` is spread last, so whatever is given wins over its default.
  return {
    sourceType: 0,
    isEnhanced: false,
    isTest: false,
    isStep: false,
    isPublished: false,
    isDeleted: false,
    likeTotal: 0,
    shareTotal: 0,
    downloadTotal: 0,
    sameTotal: 0,
    ...fields,
  }
}
