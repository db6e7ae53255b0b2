import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'

/** Stands for the feed that is held to no label. */
const ALL_LABEL_ID = ''
const FACE_SWAP_LABEL_ID = 'faceswap'

export const withAllLabel = (labels: Label[]): Label[] => [
  { id: ALL_LABEL_ID, name: i18n.get('Profile_All_Filter') },
  ...labels,
]

/** Under this label stand templates, not apps. */
export const isFaceSwapLabel = (labelId: Id): boolean => labelId === FACE_SWAP_LABEL_ID
