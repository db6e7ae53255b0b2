import { CNET_LABEL_KEYS } from '#/domain/forms/model/imageInputCatalog'
import type { ControlNet } from '#/foundation/api/records/forms'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import depth from './pictures/depth.webp'
import face from './pictures/face.webp'
import figure from './pictures/figure.webp'
import outline from './pictures/outline.webp'
import pose from './pictures/pose.webp'
import whole from './pictures/whole.webp'

/** One and the same picture, and what each kind takes from it. */
const PICTURES: Record<string, string> = {
  ...{ 26: whole, 1: whole },
  ...{ 27: face, 21: face },
  ...{ 31: pose, 5: pose },
  ...{ 28: figure, 18: figure },
  ...{ 30: depth, 9: depth },
  ...{ 29: outline, 2: outline },
}

/** Says more about a kind, with its name in bold. */
export const INTRODUCTIONS: Record<string, TextKey> = {
  26: 'FormV2_Image_Introduce_Integral',
  27: 'FormV2_Image_Introduce_Face',
  31: 'FormV2_Image_Introduce_Pose',
  28: 'FormV2_Image_Introduce_Character',
  30: 'FormV2_Image_Introduce_Depth',
  29: 'FormV2_Image_Introduce_Precise',
}

const find = (kind: string, controlNets: ControlNet[]) => controlNets.find(({ id }) => id === kind)

/** Of older kinds some have none: then it shows what they take something from. */
export const pictureOfKind = (kind: string, controlNets: ControlNet[]): string =>
  PICTURES[kind] ?? (find(kind, controlNets)?.coverImage || whole)

export const nameOfKind = (kind: string, controlNets: ControlNet[]): string => {
  const key = CNET_LABEL_KEYS[kind]
  return key ? i18n.get(key) : (find(kind, controlNets)?.title ?? '')
}
