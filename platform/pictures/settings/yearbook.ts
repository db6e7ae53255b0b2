import type { Point } from '../../sight/Seen'
import { drawInside } from '../formats'
import type { Guest, Head } from '../guests/Guest'
import { guessHair } from '../guests/guessHair'
import { measureFace } from '../guests/measureFace'
import type { Place } from '../guests/placeGuest'
import { darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import { drawLibrary } from '../places/rooms'
import { findPinPlace } from './dressForYearbook'
import { type GuestScene, showGuest } from './showGuest'

/** How far out of focus the ground is. */
const SOFT = 2.6

/** A page of a school's yearbook. */
export function joinYearbook(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  const [decade = '1980'] = /19\d\d/.exec(wish) ?? []
  const year = Number(decade) + (pen.between(3, 9) | 0)
  pen.startFigure()
  pen.cover('#f4ecd9')
  const [left, top, wide, tall] = [width * 0.1, height * 0.085, width * 0.8, height * 0.715]
  pen.rect(left - 5, top - 5, wide + 10, tall + 10, '#fffdf6')
  let isPinned = false
  drawInside(scene, left, top, wide, tall, inner => {
    const own = { ...scene, ...inner }
    const [guest] = scene.guests
    const place = showGuest(
      own,
      ground =>
        pen.place({ x: ground.width * -0.05, y: ground.height * -0.05, scale: 1.1 }, () =>
          pen.blur(SOFT, () => {
            if (/bookcase/.test(wish)) drawLibrary(ground)
            else drawBackcloth(ground, /velvet/.test(wish))
          }),
        ),
      { face: 0.2, air: 0.1, closest: 0.32, isNear: true, ground: 1.03 },
    )
    if (!place) return
    for (const head of guest.heads) {
      if (/feathered/.test(wish)) combBack(own, place, head)
      if (/braces/.test(wish)) drawBraces(own, place, head)
    }
    layGlasses(pen, guest, place)
    const pin = /school pin/.test(wish) && findPinPlace(guest, (inner.height - place.y) / place.scale)
    if (!pin) return
    isPinned = true
    const [x, y] = pin.at
    drawPin(own, { x: place.x + x * place.scale, y: place.y + y * place.scale, size: pin.size * place.scale })
  })
  // Without cloth for it, it holds the photo: nobody is pinned through their hair.
  if (/school pin/.test(wish) && !isPinned)
    drawPin(scene, { x: left + wide - 6, y: top + tall - 4, size: 15 })
  writeText(pen, `Class of ${year}`, '#3a2a3a', {
    x: width / 2,
    y: height * 0.905,
    size: height * 0.085,
    most: width * 0.8,
    typeface: 'lobster',
  })
  const motto = /1920|1930/.test(wish)
    ? 'Most likely to be famous'
    : /1950/.test(wish)
      ? 'Most likely to succeed'
      : 'Most likely to be late'
  writeText(pen, motto, '#6a5a5a', { x: width / 2, y: height * 0.95, size: 12, most: width * 0.7 })
}

function drawBackcloth({ pen, width, height }: Scene, isVelvet: boolean) {
  const colours = isVelvet ? ['#8a5c42', '#5c3828', '#38201a'] : ['#c9dbe8', '#8fb0cc', '#5f83a8']
  pen.cover(pen.radial(colours, 0.42, 0.36, 0.85))
  pen.times(isVelvet ? 9 : 16, () => {
    const [x, y] = [pen.between(0, width), pen.between(0, height)]
    if (isVelvet)
      pen.line(`M${x} 0q${pen.between(-12, 12)} ${height / 2} 0 ${height}`, '#2a1612', 16, { opacity: 0.2 })
    else pen.glow(x, y, pen.between(40, 90), '#f4f8fb', 0.42)
  })
}

/** Glasses, and their soft shadow on the cheeks. */
function layGlasses(pen: Pen, { photo }: Guest, place: Place) {
  for (const { front, box } of photo.hats ?? []) {
    const [width, height] = [box.width * place.scale, box.height * place.scale]
    const at = { x: place.x + box.x * place.scale, y: place.y + box.y * place.scale, width, height }
    pen.place({ opacity: 0.35 }, () =>
      pen.blur(width * 0.006, () => pen.silhouette(front, { ...at, y: at.y + height * 0.014 }, '#1a0f0c')),
    )
    pen.picture(front, at)
  }
}

const LEAST_SMILE = 0.12

/** Only a smile that shows teeth has room for them. */
function drawBraces({ pen }: Scene, { x, y, scale }: Place, { face: { points } }: Head) {
  const width = points[54][0] - points[48][0]
  const row = [
    [61, 67],
    [62, 66],
    [63, 65],
  ].map(([upper, lower]): Point => [points[upper][0], points[upper][1] * 0.62 + points[lower][1] * 0.38])
  if (points[66][1] - points[62][1] < width * LEAST_SMILE) return
  const [first, middle, last] = row.map(([px, py]): Point => [x + px * scale, y + py * scale])
  const size = width * scale * 0.026
  pen.line(`M${first}Q${middle} ${last}`, '#c3ccd6', size * 0.5)
  for (let tooth = 0; tooth <= 6; tooth++) {
    const share = tooth / 6
    const at = (axis: 0 | 1) =>
      first[axis] * (1 - share) ** 2 + middle[axis] * 2 * share * (1 - share) + last[axis] * share ** 2
    pen.rect(at(0) - size, at(1) - size, size * 2, size * 2, '#eef3f8', {
      rx: size * 0.4,
      stroke: '#8b97a6',
      'stroke-width': size * 0.25,
    })
  }
}

const VOLUME = 1.17
/** Where there is more of it: the middle of that round above the eyes, and its halves, in lengths to the chin. */
const [SHORT, LONG] = [
  [-0.95, 1.15, 0.8],
  [-0.55, 1.22, 1.1],
]

/** Their own hair, but much more of it. */
function combBack({ pen }: Scene, { x, y, scale }: Place, { sheet, eyes, chin, face, hair }: Head) {
  const style = guessHair(hair, face)
  if (style === 'bald') return
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const at = measureFace(face).eyes
  const lay = (size: number, clip: string) =>
    pen.place({ x: x + at[0] * scale, y: y + at[1] * scale, scale: scale * size }, () =>
      pen.place({ clip }, () =>
        pen.picture(sheet, { x: -eyes[0], y: -eyes[1], width: sheet.width, height: sheet.height }),
      ),
    )
  // The larger copy ends in a curve: nobody has two pairs of ears, or a step in their hair.
  const [middle, across, down] = (style === 'short' ? SHORT : LONG).map(part => part * length)
  lay(
    VOLUME,
    `M${-across} ${middle}a${across} ${down} 0 1 0 ${across * 2} 0a${across} ${down} 0 1 0 ${-across * 2} 0Z`,
  )
  lay(1, `M${-length * 4} ${-length * 4}H${length * 4}V${length * 4}H${-length * 4}Z`)
}

function drawPin({ pen }: Scene, { x, y, size }: { x: number; y: number; size: number }) {
  pen.circle(x, y + size * 0.14, size, '#1a0f33', { opacity: 0.3 })
  pen.circle(x, y, size, '#e0b04a')
  pen.circle(x, y, size * 0.77, darken('#b5303a', 0.1))
  const letter = { x, y: y + size * 0.4, size: size * 1.13, typeface: 'yeseva-one' as const }
  writeText(pen, 'S', lighten('#e0b04a', 0.3), letter)
}
