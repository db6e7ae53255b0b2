import type { Photo } from '../../sight/Seen'
import type { FoundThing } from '../../sight/things/findThings'
import type { Raster } from '../kit/Raster'

/** What can be done with photos only where somebody can look at them. */
export type Eyes = {
  lookAt: (file: Uint8Array) => Promise<Photo>
  /** Gives a grey photo the colours that it may have had. */
  colour: (photo: Photo) => Promise<Raster>
  /** Animals, vehicles, furniture and what lies on tables. */
  findThings: (photo: Raster) => Promise<FoundThing[]>
}
