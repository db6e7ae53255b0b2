import type { Result } from '#/domain/runs/model/readResult'
import type { Album } from './albumOf'
import { BackgroundAlbum } from './BackgroundAlbum'
import { SceneAlbum } from './SceneAlbum'

/** What a result could be instead, one tap away. */
export default function ResultAlbum({ image, album }: { image: Result; album: Album }) {
  return album === 'background' ? (
    <BackgroundAlbum image={image} />
  ) : (
    <SceneAlbum image={image} scene={album} />
  )
}
