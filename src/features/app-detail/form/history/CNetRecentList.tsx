import type { FileName, Folder, Id } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { RecentImageRow } from '../images/RecentImageRow'

/** The picture beside a deleted one; empty texts when it was the last. */
export interface NeighbourImage {
  nextRecentId: Id
  nextRecentFilename: FileName
  nextRecentPath: Folder
}

interface CNetRecentListProps {
  activeId?: Id
  onItemClick: (image: RecentImage) => void
  onItemDelete: (id: Id, neighbour: NeighbourImage) => void
  className?: string
}

/** The recent pictures for an input that no form holds. */
export function CNetRecentList({ activeId, onItemClick, onItemDelete, className }: CNetRecentListProps) {
  return (
    <RecentImageRow
      className={className}
      currentId={activeId}
      addressOf={({ filename, path }) => formAssetUrl(filename, path)}
      onPick={onItemClick}
      onDeleted={({ id }, neighbour) =>
        onItemDelete(id, {
          nextRecentId: neighbour?.id ?? '',
          nextRecentFilename: neighbour?.filename ?? '',
          nextRecentPath: neighbour?.path ?? '',
        })
      }
    />
  )
}
