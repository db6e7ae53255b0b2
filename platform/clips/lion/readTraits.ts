import { measureFace, measureTurn } from '../../pictures/heads/measureFace'
import { hasBeard } from '../../pictures/heads/readFace'
import type { Photo, Point } from '../../sight/Seen'

/** What a carver takes over from a face, the same on both sides. All lengths are in those from the eyes to the chin. */
export type Traits = {
  /** How far the eyes are from the middle, how long and how open they are, and how much higher their outer corners lie. */
  aside: number
  long: number
  open: number
  slant: number
  /** How far above the eyes the brows begin, have their highest place, and end. */
  brows: [number, number, number]
  hasGlasses: boolean
  hasBeard: boolean
}

/** Most people's, and how much more than from those a carved face differs: stone is coarse, and seen from afar. */
const USUAL = { aside: 0.28, long: 0.215, open: 0.063, slant: 0.008, brows: [0.18, 0.222, 0.14] }
const [MORE, MOST] = [2, 0.35]
/** Somebody who looks further aside than this shows too little of one side. */
const ASIDE = 0.2

export function readTraits(photo: Photo): Traits {
  const [face] = photo.seen.faces
  const { eyes, length, lean } = measureFace(face)
  const [sin, cos] = [Math.sin, Math.cos].map(of => of((-lean * Math.PI) / 180))
  // As if the head were upright.
  const points = face.points.map(([x, y]): Point => {
    const [across, down] = [(x - eyes[0]) / length, (y - eyes[1]) / length]
    return [across * cos - down * sin, across * sin + down * cos]
  })
  const isAside = Math.abs(measureTurn(face)) > ASIDE
  const across = (from: number, to: number) => points[to][0] - points[from][0]
  const level = (...places: number[]) =>
    places.reduce((sum, place) => sum + points[place][1], 0) / places.length
  return {
    aside: isAside ? USUAL.aside : carve(USUAL.aside, (across(36, 45) + across(39, 42)) / 4),
    long: isAside ? USUAL.long : carve(USUAL.long, (across(36, 39) + across(42, 45)) / 2),
    open: carve(USUAL.open, level(40, 41, 46, 47) - level(37, 38, 43, 44)),
    slant: carve(USUAL.slant, level(39, 42) - level(36, 45), 0.03),
    brows: [level(21, 22), level(19, 24), level(17, 26)].map((brow, place) =>
      carve(USUAL.brows[place], -brow),
    ) as Traits['brows'],
    hasGlasses: face.hasGlasses,
    hasBeard: hasBeard(photo, face),
  }
}

/** Further from what is usual, but never so far that it is no face any more. */
function carve(usual: number, own: number, most = usual * MOST): number {
  return usual + Math.max(-most, Math.min(most, (own - usual) * MORE))
}
