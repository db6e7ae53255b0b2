/*
 * Draws one page as of a yearbook: paper, a framed picture of the first guest, a title and a
 * motto. The wish picks the colours and words of the page first; then the guest is shown inside
 * the frame before a blurred backcloth or library. The place that comes back turns pixels of the
 * photo into points of the picture, and mirror ball, plumes, braces and glasses are all laid by
 * it. What belongs behind somebody is drawn in the `castShadow` callback, what lies on their face
 * after `showGuest` has returned.
 */
import type { Photo, Point } from '../../sight/Seen'
import { drawInside } from '../formats'
import type { Guest, Head } from '../guests/Guest'
import type { Place } from '../guests/placeGuest'
import { layHats } from '../hats/wearHats'
import { measureFace } from '../heads/measureFace'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import { drawLibrary } from '../places/rooms'
import { type GuestScene, showGuest } from './showGuest'

/** How far out of focus the ground is. */
const SOFT = 2.6

/** Glasses are worn lower than hats. */
function wearsHat({ hats = [], seen }: Photo): boolean {
  // The middle of the thing has to be above the bridge of somebody's nose by a fifth of their
  // face's height. With point 27 at 300 and a face 200 high, that is anything above 260; glasses
  // sit around the bridge itself and don't count.
  return hats.some(({ box }) =>
    seen.faces.some(face => box.y + box.height / 2 < face.points[27][1] - face.box.height * 0.2),
  )
}

type Page = { paper: Colour; frame: Colour; ink: Colour; small: Colour; title: string; motto: string }

/** A page of a school's yearbook, or the photo that a dance school takes of everybody who has passed. */
export function joinYearbook(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  const isDance = /dance school/.test(wish)
  const { paper, frame, ink, small, title, motto } = layOutPage(scene, isDance)
  pen.startFigure()
  pen.cover(paper)
  // The photo ends at 0.085 + 0.715 = 0.8 of the height, which leaves the lowest fifth for title
  // and motto.
  const [left, top, wide, tall] = [width * 0.1, height * 0.085, width * 0.8, height * 0.715]
  // Five more on each side, and drawn before the photo, so that just a border of it stays visible.
  pen.rect(left - 5, top - 5, wide + 10, tall + 10, frame)
  drawInside(scene, left, top, wide, tall, inner => {
    // Measures and pen come from the inside of the frame, the guests from the page. The order of
    // the two matters: spread the other way round, somebody would be placed by the size of the
    // whole page.
    const own = { ...scene, ...inner }
    const [guest] = scene.guests
    // New clothes reach down as far as one likes.
    const isDressed = guest.photo.seen.isCut && !isDance
    const place = showGuest(
      own,
      ground => {
        // A tenth larger than the frame and shifted by half of that: at a width of 300 it reaches
        // from -15 to 315. A blur fades out at the border of what is drawn, and this keeps the
        // faded border outside.
        pen.place({ x: ground.width * -0.05, y: ground.height * -0.05, scale: 1.1 }, () =>
          pen.blur(SOFT, () => {
            if (/bookcase/.test(wish)) drawLibrary(ground)
            else drawBackcloth(ground, /velvet/.test(wish))
          }),
        )
      },
      {
        face: isDressed ? 0.25 : 0.2,
        air: 0.1,
        eyes: wearsHat(guest.photo) ? 0.43 : undefined,
        closest: 0.32,
        isNear: true,
        ground: 1.03,
        // The back of a hat comes first, then the ball, then plumes. The corner for the ball
        // depends on where somebody stands, so it can't be chosen before this callback gets `at`.
        castShadow: at => {
          layHats(pen, guest.photo, at, 'behind')
          if (isDance) hangMirrorBall(inner, findCorner(inner, guest, at))
          if (/feathered/.test(wish)) for (const head of guest.heads) wearPlumes(pen, at, head)
        },
      },
    )
    // Without a place there is nothing to measure braces and glasses by. This leaves just the
    // inside of the frame: pin, title and motto still follow.
    if (!place) return
    if (/braces/.test(wish)) for (const head of guest.heads) drawBraces(own, place, head)
    layGlasses(pen, guest, place)
  })
  // It holds the photo: nobody is pinned through their hair.
  if (/school pin/.test(wish)) drawPin(scene, { x: left + wide - 6, y: top + tall - 16, size: 19 })
  writeText(pen, title, ink, {
    x: width / 2,
    y: height * 0.905,
    size: height * 0.085,
    most: width * 0.8,
    typeface: 'lobster',
  })
  writeText(pen, motto, small, { x: width / 2, y: height * 0.95, size: 12, most: width * 0.7 })
}

function layOutPage({ pen, wish }: Scene, isDance: boolean): Page {
  // The first year of the twentieth century in the wish counts, and 1980 if there is none.
  const [decade = '1980'] = /19\d\d/.exec(wish) ?? []
  // `| 0` cuts off the fraction: 1950 and a drawn 6.4 become 1956.
  const year = Number(decade) + (pen.between(3, 9) | 0)
  if (isDance)
    return {
      paper: '#3a1f45',
      frame: '#e3b85c',
      ink: '#ffdf94',
      small: '#f3dcea',
      title: `Dance School ${year}`,
      motto: 'Passed. Even the tango.',
    }
  // Goes by the words of the wish, not by `year`, which has moved on by some years already. Later
  // decades, and a wish without one, share the last motto.
  const motto = /1920|1930/.test(wish)
    ? 'Most likely to be famous'
    : /1950/.test(wish)
      ? 'Most likely to succeed'
      : 'Most likely to be late'
  return {
    paper: '#f4ecd9',
    frame: '#fffdf6',
    ink: '#3a2a3a',
    small: '#6a5a5a',
    title: `Class of ${year}`,
    motto,
  }
}

/** How softly clouds are painted on a backcloth, in parts of its width. */
const SPRAYED = 0.045

/**
 * Velvet hangs in folds; otherwise it is a painted sky. Both fill the whole ground, so velvet
 * returns before the sky would cover it.
 */
function drawBackcloth({ pen, width, height }: Scene, isVelvet: boolean) {
  if (isVelvet) {
    pen.cover(pen.radial(['#9a6546', '#6a3f2c', '#3f231b'], 0.42, 0.36, 0.85))
    // Nine folds from top to bottom. The control point is up to 12 aside, and a quadratic curve
    // goes half as far, so a fold bows by 6 at most.
    pen.times(9, () => {
      const x = pen.between(0, width)
      pen.line(`M${x} 0q${pen.between(-12, 12)} ${height / 2} 0 ${height}`, '#2a1612', 16, { opacity: 0.2 })
    })
    return
  }
  pen.cover(pen.linear(['#6d8fae', '#8fadc4', '#b9c8cf']))
  // Sprayed on, without an edge, and darker towards the sides.
  pen.blur(width * SPRAYED, () => {
    // Centres are near the sides, which keeps the middle plain behind somebody. Sizes are for a
    // ground 300 wide and grow with it.
    for (const [x, y, size] of [
      [0.02, 0.3, 1.5],
      [0.98, 0.16, 1.4],
      [0.96, 0.66, 1.7],
      [0.1, 0.82, 1.6],
    ])
      paintCloud(pen, width * x, height * y, (width / 300) * size)
  })
  // Clear in the middle, and a little above half the height, where faces are; dark only far out.
  const shade = pen.radial(
    [
      ['#22303f', 0],
      ['#22303f', 0.1],
      ['#22303f', 0.55],
    ],
    0.5,
    0.42,
    0.8,
  )
  pen.rect(0, 0, width, height, shade)
}

/** Heaped up, light above and grey below, as painters of backcloths like them. */
function paintCloud(pen: Pen, x: number, y: number, scale: number) {
  // `aside` runs from -1 to 1. In the middle a puff is lifted by 11 to 35 and is 19 to 33 large;
  // at either end it isn't lifted at all and measures 10 to 18. So the heap gets a flat foot and a
  // round top.
  const puffs = Array.from({ length: 11 }, (_, index) => {
    const aside = (index - 5) / 5
    return [
      aside * 74,
      -22 * (1 - aside * aside) * pen.between(0.5, 1.6),
      pen.between(17, 30) * (1.1 - aside * aside * 0.5),
    ]
  })
  pen.place({ x, y, scale }, () => {
    // Three rounds over all puffs instead of three circles for one puff after another: otherwise
    // the grey of a puff would lie on the light of its neighbour.
    for (const [right, down, size] of puffs)
      pen.circle(right + 3, down + 13, size, '#7f9dbb', { opacity: 0.5 })
    for (const [right, down, size] of puffs) pen.circle(right, down + 4, size, '#cfdbe3')
    for (const [right, down, size] of puffs) pen.circle(right - 5, down - 5, size * 0.74, '#eef2f3')
  })
}

/**
 * `side` is -1 on the left and 1 on the right; `radius` is in the units of the scene, not of the
 * photo.
 */
type Corner = { side: number; radius: number }

/** How far from a mirror ball heads begin, in its radii. */
const ROOM = 1.25

/** The upper corner with more air; near somebody's hair the ball hangs further away. */
function findCorner({ width, height }: Scene, { photo, figure }: Guest, { x, y, scale }: Place): Corner {
  // Walks around the ball in 24 steps of 15 degrees and looks up each point in the mask of the
  // photo, which is stored row by row. Taking off the place and dividing by its scale leads back
  // to pixels: 180 across, with the photo at 100 and a scale of 0.5, is column 160. Points beside
  // the photo count as air, and they must be sorted out before the lookup, as a column too far
  // would read from the next row.
  const { seen } = photo
  const isFree = (side: number, radius: number) =>
    !figure ||
    Array.from({ length: 24 }, (_, step) => (step / 12) * Math.PI).every(angle => {
      const across = placeBall(width, side) + Math.cos(angle) * radius * ROOM
      const [column, row] = [
        Math.round((across - x) / scale),
        Math.round((height * HANGING + Math.sin(angle) * radius * ROOM - y) / scale),
      ]
      const isInside = column >= 0 && column < seen.width && row >= 0 && row < seen.height
      return !isInside || seen.figure[row * seen.width + column] < 0.5
    })
  const radii = [0.115, 0.085, 0.06].map(share => share * width)
  // Size goes before side: a large ball on the right wins over a smaller one on the left. If
  // nothing is free, the smallest hangs on the left all the same.
  for (const radius of radii) for (const side of [-1, 1]) if (isFree(side, radius)) return { side, radius }
  return { side: -1, radius: radii[2] }
}

/**
 * Shared by the search for a corner and by the drawing, so that the ball hangs where the air was
 * tested.
 */
const HANGING = 0.14
const placeBall = (width: number, side: number) => width * (0.5 + side * 0.35)

/** With its lights all over the wall. */
function hangMirrorBall({ pen, width, height }: Scene, { side, radius }: Corner) {
  const [x, y] = [placeBall(width, side), height * HANGING]
  pen.blur(1.3, () =>
    pen.times(64, () => {
      // Angles go from slightly upwards to a bit past straight down, and `side` mirrors them, so
      // most spots fall towards the middle of the picture. Further away they get larger, from
      // about 2 to 5, and `turn` stretches them along their ray.
      const [angle, far] = [pen.between(-0.5, 2.1), pen.between(1.7, 9)]
      const size = 1.4 + far * 0.42
      const at = {
        x: x - side * Math.cos(angle) * far * radius,
        y: y + Math.sin(angle) * far * radius,
        turn: (-side * angle * 180) / Math.PI,
      }
      const light = pen.pick(['#fff2c4', '#ffd9a0', '#ffe6f0'])
      pen.place(at, () => pen.ellipse(0, 0, size * 1.7, size, light, { opacity: pen.between(0.16, 0.42) }))
    }),
  )
  pen.line(`M${x} 0V${y - radius}`, '#1c1420', 1.6)
  pen.glow(x, y, radius * 2.2, '#fff3d0', 0.5)
  pen.withoutLight(() => {
    pen.circle(x, y, radius, '#5b5f74')
    const rows = 11
    for (let row = 0; row < rows; row++) {
      // Rows are slices of a globe from pole to pole, and 0.86 instead of 1 leaves a dark joint.
      // `half` is how wide the globe is at that height: the middle row gets 14 tiles, while the
      // top one would get 2 and is raised to 3.
      const [from, to] = [row, row + 0.86].map(at => Math.PI * (at / rows - 0.5))
      const half = Math.cos((from + to) / 2)
      const count = Math.max(3, Math.round(14 * half))
      for (let tile = 0; tile < count; tile++) {
        // The sine makes tiles narrower towards the rim, as they turn away on a round ball.
        const [start, end] = [tile, tile + 0.84].map(
          at => Math.sin(Math.PI * (at / count - 0.5)) * half * radius,
        )
        const light = pen.pick(['#f7fbff', '#c9d6ea', '#8f9bb8', '#ffe7b0', '#e9b6d4', '#6b7594'])
        const [upper, lower] = [Math.sin(from) * radius, Math.sin(to) * radius]
        pen.rect(x + start, y + upper, end - start, lower - upper, light)
      }
    }
  })
  for (const [right, down, size] of [
    [-0.35, -0.4, 1],
    [0.4, 0.1, 0.6],
  ])
    pen.line(
      `M${x + (right - size * 0.5) * radius} ${y + down * radius}h${size * radius}M${x + right * radius} ${y + (down - size * 0.5) * radius}v${size * radius}`,
      '#ffffff',
      1.5,
    )
}

/** Glasses, and their soft shadow on the cheeks. */
function layGlasses(pen: Pen, { photo }: Guest, place: Place) {
  // Boxes are in pixels of the photo and go through the same place as the guest. The shadow is the
  // silhouette of the same thing, 1.4% of its height lower, and has to be drawn first.
  for (const { front, box } of photo.hats ?? []) {
    const [width, height] = [box.width * place.scale, box.height * place.scale]
    const at = { x: place.x + box.x * place.scale, y: place.y + box.y * place.scale, width, height }
    pen.place({ opacity: 0.35 }, () =>
      pen.blur(width * 0.006, () => pen.silhouette(front, { ...at, y: at.y + height * 0.014 }, '#1a0f0c')),
    )
    pen.picture(front, at)
  }
}

/**
 * The gap between the lips, as a part of the mouth's width: a mouth 100 wide must be open by 12.
 */
const LEAST_SMILE = 0.12

/** Only a smile that shows teeth has room for them. */
function drawBraces({ pen }: Scene, { x, y, scale }: Place, { face: { points } }: Head) {
  const width = points[54][0] - points[48][0]
  // Three pairs of points on the inner edges of the lips. The wire runs 38% of the way down,
  // across the upper teeth: between 200 and 220 it lies at 207.6.
  const row = [
    [61, 67],
    [62, 66],
    [63, 65],
  ].map(([upper, lower]): Point => [points[upper][0], points[upper][1] * 0.62 + points[lower][1] * 0.38])
  if (points[66][1] - points[62][1] < width * LEAST_SMILE) return
  const [first, middle, last] = row.map(([px, py]): Point => [x + px * scale, y + py * scale])
  const size = width * scale * 0.026
  // A point in a template becomes `x,y`, which a path can read.
  pen.line(`M${first}Q${middle} ${last}`, '#c3ccd6', size * 0.5)
  for (let tooth = 0; tooth <= 6; tooth++) {
    const share = tooth / 6
    // The same quadratic curve as the wire, worked out by hand so that brackets sit on it.
    // `middle` is its control point and counts for half at the centre.
    const at = (axis: 0 | 1) =>
      first[axis] * (1 - share) ** 2 + middle[axis] * 2 * share * (1 - share) + last[axis] * share ** 2
    pen.rect(at(0) - size, at(1) - size, size * 2, size * 2, '#eef3f8', {
      rx: size * 0.4,
      stroke: '#8b97a6',
      'stroke-width': size * 0.25,
    })
  }
}

/** Real ones: three plumes behind one ear. */
function wearPlumes(pen: Pen, { x, y, scale }: Place, { face }: Head) {
  // Moves the origin between the eyes and makes the face's length 100 units, so that plumes fit
  // any face and lean with it.
  const { eyes, length, lean } = measureFace(face)
  pen.place(
    { x: x + eyes[0] * scale, y: y + eyes[1] * scale, turn: lean, scale: (length * scale) / 100 },
    () => {
      // The light plume comes last because it stands between the two others and covers their
      // edges.
      for (const [turn, size, colour] of [
        [62, 0.92, '#c2477e'],
        [14, 0.95, '#e9a23b'],
        [38, 1.1, '#fff1dc'],
      ] as const)
        pen.place({ x: 34, y: -28, turn, scale: size }, () => drawPlume(pen, colour))
    },
  )
}

/** Stands on its quill, 190 high, and curls over at the top. */
function drawPlume(pen: Pen, colour: Colour) {
  // From the quill at 0 to the tip at 1, which lies at 46, -164. The high powers leave the lower
  // half nearly straight: at 0.5 it is less than 6 aside.
  const at = (share: number): Point => [46 * share ** 3, -190 * share + 26 * share ** 5]
  for (let barb = 0; barb < 70; barb++) {
    // The lowest 16% stay bare as the quill.
    const share = 0.16 + (barb / 70) * 0.84
    const [x, y] = at(share)
    // Barbs are longest a little above the middle, at 0.58. The limit of 1 keeps the sine from
    // turning negative, as its power of 0.7 would be NaN.
    const wide = 42 * Math.sin(Math.PI * Math.min(1, share * 0.86)) ** 0.7 * pen.between(0.82, 1.08)
    for (const side of [-1, 1])
      pen.line(
        `M${x} ${y}q${side * wide * 0.6} ${-wide * 0.5} ${side * wide} ${wide * pen.between(0.05, 0.4)}`,
        pen.pick([colour, lighten(colour, 0.25), darken(colour, 0.16)]),
        2.6,
        { opacity: 0.85 },
      )
  }
  // Drawn last, over the roots of the barbs.
  pen.line(`M0 0Q4 -120 ${at(0.96)}`, darken(colour, 0.35), 2.4)
}

function drawPin({ pen }: Scene, { x, y, size }: { x: number; y: number; size: number }) {
  pen.circle(x, y + size * 0.14, size, '#1a0f33', { opacity: 0.3 })
  pen.circle(x, y, size, '#e0b04a')
  pen.circle(x, y, size * 0.77, darken('#b5303a', 0.1))
  const letter = { x, y: y + size * 0.4, size: size * 1.13, typeface: 'yeseva-one' as const }
  writeText(pen, 'S', lighten('#e0b04a', 0.3), letter)
}
