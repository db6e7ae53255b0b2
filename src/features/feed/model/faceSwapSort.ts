import type { TextKey } from '#/foundation/i18n/i18n'

/** Orders of face-swap templates, as the server takes them. */
export enum FaceSwapSortType {
  /** The server's own order: nothing is sent for it. */
  recommend = 0,
  new = 1,
  popular = 203,
}

interface FaceSwapSortOption {
  key: FaceSwapSortType
  name: TextKey
  /** As events name it. */
  track_name: string
  /** In the address. */
  url: string
}

export const faceSwapSortOptions: FaceSwapSortOption[] = [
  {
    key: FaceSwapSortType.recommend,
    name: 'LabelPopup_SortBy_Recommend',
    track_name: 'Recommend',
    url: 'recommend',
  },
  {
    key: FaceSwapSortType.popular,
    name: 'LabelPopup_SortBy_Popular',
    track_name: 'Popular',
    url: 'popular',
  },
  { key: FaceSwapSortType.new, name: 'LabelPopup_SortBy_New', track_name: 'New', url: 'new' },
]
