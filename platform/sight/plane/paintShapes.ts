import type { Raster } from '../../pictures/kit/Raster'
import type { Seen } from '../Seen'
import { blurPlane } from './blurPlane'
import { type ColourPlanes, readLight, splitColours, strengthen } from './colourPlanes'
import { cutShapes } from './cutShapes'
import { findFlow, smearPlane } from './findFlow'
import { findSkinTones } from './findSkinTones'
import { flattenColours } from './flattenColours'
import { measureContrast, measureFaces } from './measureFaces'
import { resizePlane, stretchRows } from './resizePlane'
import { rise } from './rise'

/** How many colours hair and clothes have together. */
const INKS = 10
/** How red, green and blue fade as skin gets darker: its shade is warm. */
const FADING = [0.78, 1.06, 1.16]
/** How much of the difference between tones of skin there is in paint, towards the light and towards the dark. */
const [GLOSS, SHADE] = [0.55, 0.85]
/** Light skin is drawn lighter than a camera sees it. */
const FAIR = 0.07
/** What has less of the light of the face that it belongs to is a beard or a lock. */
const [HAIR, BARE] = [0.36, 0.46]
/** Red, green and blue of skin in daylight for its light, and how far other light gives way to that. */
const [NATURAL, EVEN] = [[1.23, 0.925, 0.775], 0.5]
/** How much light changes from place to place in curls, and on skin, as shares of its lit side. */
const [CURLY, SMOOTH] = [0.055, 0.035]
/** How fine places are that lie right beside a face: ears and temples. */
const BESIDE = 0.4
/** How far around them eyes and lips are compared with skin, and how much deeper they get in haze at most. */
const [AROUND, DEEPEST] = [12, 0.6]
/** How far the light on a feature is changed: more would colour teeth. */
const [LEAST_GAIN, MOST] = [0.65, 1.22]
/** How much what is drawn at eyes and lips differs from the skin that is painted there before it shows, and shows fully. */
const [ALIKE, UNLIKE] = [0.12, 0.3]
/** How fine brows are, and eyes and teeth, in which alone something is lighter than skin. */
const [BROWS, EYES] = [0.88, 0.94]
/** How wide teeth and the white of eyes are at least. */
const SPARK = 2
/** How much stronger colours are than in the photo. */
const STRONG = 1.2
/** The darkest ink of a painter is no hole. */
const BLACK = [0.035, 0.035, 0.055]
/** How far surfaces are evened out at eyes and lips. */
const FINEST = 2.2
/** How fine a body is. */
const BODY = 0.25
/** Only what is finer than this belongs to people. */
const LEAST = 0.03

/** People in flat shapes of few colours. Eyes, nose and mouth stay as fine as they are, in the light of the rest. */
export function paintShapes(photo: Raster, seen: Pick<Seen, 'figure' | 'fine'>) {
  const fine = findBodies(seen)
  const { width, height } = photo
  const half = { width: width >> 1, height: height >> 1 }
  const size = (Math.min(2, Math.max(0.5, measureFaces(fine, width))) * Math.max(width, height)) / 1024
  const care = resizePlane(fine, photo, half)
  const small = halve(photo)
  const calm = combStrands(small, half.width, size)
  const light = readLight(calm).map(value => Math.max(0.004, value))
  const { lit, ...found } = findSkinTones(calm, half.width, care)
  const curls = measureCurls(readLight(small), half.width, size)
  const skin = found.skin.map((value, pixel) => {
    if (found.own[pixel]) return 1
    const tone = light[pixel] / lit[pixel]
    // Coloured lamps and the sky shine on ears and temples.
    const [green, blue] = [calm[1][pixel], calm[2][pixel]].map(value => value / light[pixel])
    const lamp = rise(0.04, 0.1, blue - green) * rise(0.5, 0.65, tone) * rise(BODY, BESIDE, care[pixel])
    const smooth = rise(CURLY, SMOOTH, curls[pixel] / (lit[pixel] + 0.001))
    return Math.max(value * smooth, lamp) * rise(HAIR, BARE, tone)
  })
  const bare = found.colours.map((plane, channel) =>
    plane.map((value, pixel) => {
      const usual = (readOne(found.colours, pixel) * NATURAL[channel] - value) * EVEN
      return (value + usual) * (1 + FAIR * rise(0.52, 0.68, lit[pixel]))
    }),
  )
  const shapes = cutShapes(strengthen(calm, STRONG), { skin, lit }, half.width, {
    inside: care.map(value => (value > 0.04 ? 1 : 0)),
    count: INKS,
    curve: Math.max(1, Math.round(2 * Math.sqrt(size))),
    least: 44 * size,
  })
  const [main] = shapes.tones
  const shades = shapes.tones.map(tone => {
    const calmer = main * (tone / main) ** (tone > main ? GLOSS : SHADE)
    return FADING.map(power => calmer ** power)
  })
  // What light fell on the skin around each feature, and what light is painted there.
  const reach = Math.round(AROUND * size)
  const plain = skin.map((value, pixel) => value * rise(0.8, 0.65, care[pixel]))
  const near = blurPlane(plain, half.width, reach)
  const spread = (plane: Float32Array) =>
    blurPlane(
      plane.map((value, pixel) => value * plain[pixel]),
      half.width,
      reach,
    ).map((value, pixel) => value / (near[pixel] + 1e-4))
  const gains = small.map((plane, channel) => {
    const painted = bare[channel].map(
      (value, pixel) => value * Math.min(1.04, light[pixel] / lit[pixel]) ** FADING[channel],
    )
    const [to, from] = [spread(painted), spread(plane)]
    return to.map((value, pixel) => {
      const gain = Math.min(MOST, Math.max(LEAST_GAIN, value / (from[pixel] + 0.004)))
      return 1 + (gain - 1) * rise(0.02, 0.2, near[pixel])
    })
  })
  const around = spread(readLight(small))
  const deeper = Math.min(DEEPEST, 1 / measureContrast(readLight(small), care) - 1)
  const layers = [...bare, ...gains, around].map(plane => ({ plane, row: new Float32Array(width) }))
  const cover = shapes.shares.map(plane => ({ plane, row: new Float32Array(width) }))
  const readRow = stretchRows(half, photo)
  const colours = splitColours(photo)
  // Stubble goes, lids and lips stay.
  const detail = flattenColours(colours, width, Math.max(1, Math.round(FINEST * size)), 0.0016)
  const flat = [0, 0, 0]
  const shown = new Float32Array(fine.length)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const { plane, row } of [...layers, ...cover]) readRow(plane, y, row)
    for (let x = 0; x < width; x++, pixel++) {
      if (fine[pixel] < LEAST) continue
      flat.fill(0)
      let all = 0
      for (let label = 0; label < cover.length; label++) {
        const share = cover[label].row[x]
        if (share < 0.2) continue
        const part = share * share * share * share
        all += part
        for (let channel = 0; channel < 3; channel++)
          flat[channel] +=
            part *
            (label < shades.length
              ? layers[channel].row[x] * shades[label][channel]
              : shapes.colours[label - shades.length][channel])
      }
      const own = rise(0.7, 0.95, fine[pixel])
      const shade =
        own && deeper ? Math.min(1, (readOne(detail, pixel) + 0.01) / (layers[6].row[x] + 0.01)) ** deeper : 1
      let differs = 0
      for (let channel = 0; channel < 3; channel++) {
        const drawn = detail[channel][pixel] * layers[channel + 3].row[x] * shade
        const painted = all ? flat[channel] / all : drawn
        differs = Math.max(differs, Math.abs(drawn - painted) / (painted + 0.1))
        detail[channel][pixel] = drawn
        colours[channel][pixel] = painted
      }
      // Around eyes and lips is skin like any other.
      shown[pixel] = own * rise(ALIKE, UNLIKE, differs)
    }
  }
  drawFeatures(colours, detail, { shown, fine }, width, Math.max(1, Math.round(SPARK * size)))
  return { colours, calm, skin, lit, care, size, half }
}

/** Lashes and lips are drawn as they are; of what is lighter than skin teeth and eyes, but no sparks. */
function drawFeatures(
  colours: ColourPlanes,
  drawn: ColourPlanes,
  { shown, fine }: { shown: Float32Array; fine: Float32Array },
  width: number,
  radius: number,
) {
  const isLight = (pixel: number) => readOne(drawn, pixel) > readOne(colours, pixel)
  const near = blurPlane(shown, width, 1)
  const light = blurPlane(
    shown.map((share, pixel) => (share && isLight(pixel) ? share : 0)),
    width,
    radius,
  )
  for (let pixel = 0; pixel < shown.length; pixel++) {
    if (!shown[pixel]) continue
    const share =
      shown[pixel] *
      (isLight(pixel)
        ? rise(0.3, 0.6, light[pixel]) * rise(BROWS, EYES, fine[pixel])
        : rise(0.15, 0.45, near[pixel]))
    for (const [channel, plane] of colours.entries())
      plane[pixel] += (drawn[channel][pixel] - plane[pixel]) * share
  }
}

const readOne = ([red, green, blue]: ColourPlanes, pixel: number) =>
  red[pixel] * 0.3 + green[pixel] * 0.59 + blue[pixel] * 0.11

/** How restless each neighbourhood is. */
function measureCurls(light: Float32Array, width: number, size: number): Float32Array {
  const near = blurPlane(light, width, 2)
  return blurPlane(
    light.map((value, pixel) => Math.abs(value - near[pixel])),
    width,
    Math.max(2, Math.round(5 * size)),
  )
}

/** Only people have eyes that were found; animals are as fine all over. */
export const showsPeople = (fine: Float32Array) => fine.some(value => value > 0.95)

/** Animals and things have no skin, whatever their colour. */
function findBodies({ figure, fine }: Pick<Seen, 'figure' | 'fine'>): Float32Array {
  if (showsPeople(fine)) return fine
  if (fine.some(Boolean)) return fine.map(value => Math.min(value, BODY))
  // A place is drawn from edge to edge.
  return figure.map(figure.some(Boolean) ? value => value * BODY : () => BODY)
}

/** How much of that there is in animals, whose eyes and noses are as small as the marks in their fur. */
const FUR = 0.4

/** How much darker than its plane a place on a face is that stays as it is: frames of glasses and lashes are no shade. */
const LINE = [0.1, 0.28] as const

/** A photo as painters see it: with some of its surfaces as planes of one tone each. */
export function mixShapes(photo: Raster, seen: Pick<Seen, 'figure' | 'fine'>, share: number): ColourPlanes {
  const { colours } = paintShapes(photo, seen)
  const own = splitColours(photo)
  const parts = seen.fine.map((value, pixel) => {
    const deeper = readOne(colours, pixel) - readOne(own, pixel)
    return share * (1 - rise(...LINE, deeper) * rise(0.3, 0.5, value))
  })
  const isPerson = showsPeople(seen.fine)
  return own.map((plane, channel) =>
    plane.map(
      (value, pixel) => value + (colours[channel][pixel] - value) * (isPerson ? parts[pixel] : share * FUR),
    ),
  ) as ColourPlanes
}

/** Evens out surfaces, and draws hair and folds out along their own direction. */
function combStrands(colours: ColourPlanes, width: number, size: number): ColourPlanes {
  const calm = flattenColours(colours, width, Math.max(1, Math.round(2 * size)), 0.0012)
  const light = readLight(calm).map(value => Math.sqrt(Math.max(0, value)))
  const flow = findFlow(light, width, 3)
  const combed = calm.map(plane => smearPlane(plane, flow, width, Math.round(6 * size))) as ColourPlanes
  const own = readLight(combed)
  const around = blurPlane(own, width, Math.round(8 * size))
  // In black hair and black cloth nobody would see a fold.
  return combed.map((plane, channel) =>
    plane.map((value, pixel) => {
      const dark = rise(0.3, 0.06, around[pixel])
      const clearer = Math.min(3, (own[pixel] + 0.004) / (around[pixel] + 0.004)) ** (dark * 1.3)
      return value * clearer + BLACK[channel] * dark * Math.min(1.6, clearer)
    }),
  ) as ColourPlanes
}

function halve({ data, width, height }: Raster): ColourPlanes {
  const [across, down] = [width >> 1, height >> 1]
  const planes = [0, 1, 2].map(() => new Float32Array(across * down)) as ColourPlanes
  for (let y = 0, pixel = 0; y < down; y++)
    for (let x = 0; x < across; x++, pixel++) {
      const at = (y * 2 * width + x * 2) * 3
      const below = at + width * 3
      for (let channel = 0; channel < 3; channel++)
        planes[channel][pixel] =
          (data[at + channel] + data[at + channel + 3] + data[below + channel] + data[below + channel + 3]) /
          1020
    }
  return planes
}
