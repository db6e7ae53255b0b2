import type { Raster } from '../../pictures/kit/Raster'
import { rise } from '../../sight/plane/rise'
import { lowerAt, type Opening, toPhoto, upperAt } from './findOpening'
import { readBetween } from './readBetween'
import { lightOf, readSkin } from './readSkin'

/** So far down the upper lid comes; the lower one comes up to meet it. */
const MEET = 0.82
/** In widths of the eye: how far a brow comes down, and how far above an eye that is felt. */
const [BROW, FOREHEAD] = [0.05, 0.9]
/** How far below an eye its cheek moves, and how much of the lower lid is left out, since it may belong to the eye. */
const [CHEEK, RIM] = [0.6, 0.08]
/** How much skin is stretched over the eye, how much next to the lashes is left out, and where the lid begins that was folded away. */
const [STRETCHED, SHADED, FOLDED] = [0.1, 0.06, 0.14]
/** So far above what is left of the eye that lid begins at least. */
const CLEAR = 0.1
/** How far beside an eye its skin moves, in halves of its width. */
export const BESIDE = 1.9
/** A lid is lighter where it bulges, and darker in its fold, where it turns under, and below its lashes. */
const [BULGE, FOLD, UNDER, BELOW] = [0.12, 0.12, 0.08, 0.12]
/** Below a brow there is less light than on a cheek. */
const SHADE = 0.87
/** Skin in the shade is warmer, not greyer. */
const WARMER = 2
/** More unevenness than that (0 to 255) is no grain. */
const GRAIN = 8

/**
 * The colours around an eye whose lids are closed by a share: the skin between brow and lashes comes down and its fold
 * opens, while the cheek comes up a little. Behind glasses the lids alone move, so that no frame is bent.
 */
export function drawLids(photo: Raster, eye: Opening, share: number, hasGlasses: boolean) {
  const size = eye.half * 2
  const [over, under] = [readSkin(photo, eye, upperAt, -1), readSkin(photo, eye, lowerAt, 1)]
  // A lid is about as light as the skin below its eye, even if what is above lies in the shade or shines.
  const gain = Math.max(0.8, Math.min(1.25, under.light / Math.max(1, over.light)))
  // What is dark above an eye may be the frame of glasses.
  const folded = Math.max(FOLDED * size, hasGlasses ? 0 : over.dark + CLEAR * size)
  const read = (across: number, down: number) => readBetween(photo, ...toPhoto(eye, across, down))
  const meetAt = (along: number) => upperAt(eye, along) * (1 - MEET) + lowerAt(eye, along) * MEET
  /** Where the upper lid ends. */
  const edgeAt = (along: number) => upperAt(eye, along) * (1 - share) + meetAt(along) * share
  /** How much a place between the corners is covered. */
  const closedAt = (along: number) => rise(0.02, 0.36, 1 - along * along) * share

  const drawLower = (across: number, down: number): number[] => {
    const along = across / eye.half
    const lower = lowerAt(eye, along)
    const rim = lower * (1 - share) + meetAt(along) * share
    if (down < rim) return read(across, down)
    const lift = lower - rim + RIM * size * closedAt(along)
    const far = Math.min(1, (down - rim) / size / (hasGlasses ? CHEEK / 2 : CHEEK))
    const shade = 1 - BELOW * closedAt(along) * rise(0.1, 0, (down - edgeAt(along)) / size)
    return read(across, down + lift * (1 - far) ** 2).map(value => value * shade)
  }

  const drawUpper = (across: number, down: number): number[] => {
    const along = across / eye.half
    const [upper, edge, closed] = [upperAt(eye, along), edgeAt(along), closedAt(along)]
    const drop = hasGlasses ? 0 : BROW * size * share * rise(BESIDE, 0.8, Math.abs(along))
    const [hidden, stretched] = [SHADED * size * closed, STRETCHED * size]
    const start = upper - hidden - stretched + drop
    const far = Math.min(1, Math.max(0, start - down) / size / FOREHEAD)
    // The nearer to the lashes, the more it is stretched.
    const place = Math.max(0, (down - start) / (edge - start))
    const above =
      down <= start
        ? upper - down + drop * (1 - far) ** 2
        : hidden + stretched * (1 - place) ** Math.max(1, (edge - start) / stretched)
    const plain = read(across, upper - above)
    if (!closed) return plain
    const clean = over.skinAt(along, above)
    const lash =
      rise(6, 30, lightOf(clean) - lightOf(plain)) * rise(over.last, over.last * 0.7, above) * closed
    const bare = rise(0, 0.15, (down - upper - drop + folded) / size) * closed
    const low = under.bareAt(along)
    // Above an eye glasses mirror the sky.
    const high = hasGlasses ? low.map(value => value / gain) : over.bareAt(along)
    const bulge = BULGE * Math.sin(Math.PI * place) * Math.max(0, 1 - along * along)
    const light = SHADE + bulge - FOLD * rise(0.3, 0, place) - UNDER * rise(0.7, 1, place)
    const grain = bare ? grainAt(across, down) : 0
    const skin = high.map((value, channel) => value * gain * (1 - place) + low[channel] * place)
    const most = Math.max(1, ...skin)
    return plain.map((value, channel) => {
      const own = value + (clean[channel] - value) * lash
      const shaded = skin[channel] * light ** (1 + WARMER * (1 - skin[channel] / most))
      return own + (shaded + grain - own) * bare
    })
  }

  /** That of the cheek. */
  const grainAt = (across: number, down: number) => {
    const [own, left, right] = [0, -2, 2].map(step => read(across + step, down + size * 0.55)[1])
    return Math.max(-GRAIN, Math.min(GRAIN, own - (left + right) / 2))
  }

  return {
    edgeAt,
    colourAt: (across: number, down: number) =>
      down > edgeAt(across / eye.half) ? drawLower(across, down) : drawUpper(across, down),
  }
}
