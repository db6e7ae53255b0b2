import type { ComponentType, Ref } from 'react'
import type { ShareDetail, ShareKind } from '#/domain/share/shareRecords'
import { AppPoster } from './AppPoster'
import { PicturePoster } from './PicturePoster'
import { PosterCardFrame } from './PosterCardFrame'
import { ProfilePoster } from './ProfilePoster'
import { TopicPoster } from './TopicPoster'

const POSTERS: Partial<Record<ShareKind, ComponentType<{ data: ShareDetail }>>> = {
  post: PicturePoster,
  image: PicturePoster,
  faceswap: PicturePoster,
  app: AppPoster,
  profile: ProfilePoster,
  topic: TopicPoster,
}

/** What is shared as a card that can go anywhere as a picture: its code leads back here. */
export function PosterCard({ detail, ref }: { detail: ShareDetail; ref: Ref<HTMLDivElement> }) {
  const Poster = POSTERS[detail.type]
  return (
    <PosterCardFrame ref={ref} shareUrl={detail.shareUrl}>
      {Poster && <Poster data={detail} />}
    </PosterCardFrame>
  )
}
