import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'

/** What is left of red, green and blue on an old film, and the light that has come into its shadows. */
type Film = { gain: [number, number, number]; lift: [number, number, number] }

const FILMS: [RegExp, Film][] = [
  [/197\ds/, { gain: [0.98, 0.87, 0.68], lift: [26, 15, 18] }],
  [/198\ds/, { gain: [0.98, 0.9, 0.95], lift: [16, 6, 20] }],
]

/** Colours as the films of that time have kept them. */
export function fadeFilm({ raster, ...photo }: Photo, words: string): Photo {
  const film = FILMS.find(([decade]) => decade.test(words))?.[1]
  if (!film) return { raster, ...photo }
  const data = raster.data.map((value, at) => clamp(value * film.gain[at % 3] + film.lift[at % 3]))
  return { ...photo, raster: { ...raster, data } }
}
