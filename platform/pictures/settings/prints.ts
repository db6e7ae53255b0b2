import { drawInside } from '../formats'
import type { Guest } from '../guests/Guest'
import { coverWith, type Place } from '../guests/placeGuest'
import { type Colour, channelsOf, colourIn, darken, lighten, lightnessOf } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawBubbleWith } from '../letters/drawBubbleWith'
import { breakLines, writeText } from '../letters/writeText'
import { KICK } from '../people/drawLeap'
import { drawFlower } from '../people/faces'
import { drawStar } from '../people/figures'
import { drawHeart } from '../people/hats'
import { drawPlace } from '../places/drawPlace'
import { chooseSleeve } from '../prints/printBand'
import { writeBlock } from '../prints/writeBlock'
import { findPeople, type GuestScene, readQuotes, showGuest } from './showGuest'

/** A card with a number, a name and a strong border. */
export function printBingoCard(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  const [title = 'TÚ'] = readQuotes(scene)
  const [, number = '7'] = /number (\d+)/.exec(wish) ?? []
  const border = colourIn(/(\w+) border/.exec(wish)?.[1] ?? '') ?? '#f2b632'
  pen.startFigure()
  pen.cover('#fdf3dc')
  const rim = width * 0.045
  pen.rect(rim, rim, width - rim * 2, height - rim * 2, border, { rx: 14 })
  const [left, top, wide] = [rim + 13, rim + 13, width - rim * 2 - 26]
  const tall = height * 0.76 - top
  // A row of people is wide, and the card is not: they stand behind a flower bed.
  const bed = scene.guests[0].heads.length > 1 ? 0.36 : 0
  drawInside(scene, left, top, wide, tall, inner => {
    showGuest(
      { ...scene, ...inner, height: inner.height * (1 - bed) },
      ({ pen, width, height }) => {
        const sky = chooseSky(scene)
        pen.cover(pen.linear([lighten(sky, 0.3), sky]))
        drawRays(pen, width / 2, height * 0.42, 900, '#fff2c8', 0.3)
      },
      { isNear: true, ground: 0.97 },
    )
    plantFlowers(inner, bed)
  })
  pen.rect(left, top, wide, tall, 'none', { stroke: '#2a1a2e', 'stroke-width': 3 })
  pen.label(() => {
    pen.circle(left + 28, top + 28, 21, '#fdf3dc', { stroke: '#2a1a2e', 'stroke-width': 2.4 })
    writeText(pen, number, '#2a1a2e', {
      x: left + 28,
      y: top + 37,
      size: 26,
      most: 34,
      typeface: 'yeseva-one',
    })
  })
  writeTitle(pen, title, {
    x: width / 2,
    top: height * 0.775,
    bottom: height - rim - 10,
    most: wide,
    ink: '#2a1a2e',
    ground: '#fdf3dc',
  })
}

/** No skin has the colour of these. */
const SKIES: Colour[] = ['#1f9aa8', '#3f9a62', '#3f6fd0']

/** Clothes stand out from it, too. */
function chooseSky({ pen, guests }: GuestScene): Colour {
  const [face] = guests[0].photo.seen.faces
  const clothes = channelsOf(face?.clothes ?? '#ffffff')
  const away = (sky: Colour) =>
    Math.hypot(...channelsOf(sky).map((value, channel) => value - clothes[channel]))
  return pen.pick(SKIES.toSorted((one, other) => away(other) - away(one)).slice(0, 2))
}

const INK = '#2a1a2e'
const PETALS: Colour[] = ['#e0447c', '#f2762f', '#c9303a', '#f7c545']

/** In the lower corners, or all over a bed that takes so much of the height. No print blurs them. */
function plantFlowers({ pen, width, height }: Scene, bed: number) {
  const leaf = (x: number, y: number, turn: number, size: number) =>
    pen.place({ x, y, turn, scale: size }, () =>
      pen.path('M0 0C-13 -12 -12 -34 0 -48C12 -34 13 -12 0 0Z', pen.pick(['#2f7d5b', '#3f9a6c', '#1f5f4a']), {
        stroke: INK,
        'stroke-width': 2.4,
      }),
    )
  if (bed) pen.hidePeople(`M0 ${height * (1 - bed)}h${width}v${height}h${-width}Z`)
  pen.label(() => {
    if (!bed) {
      for (const side of [0, 1]) {
        const at = (aside: number) => (side ? width - aside : aside)
        for (const turn of [-70, -30, 10, 50]) leaf(at(36), height - 22, side ? -turn : turn, 0.8)
        drawBloom(pen, at(70), height - 20, 0.85)
        drawBloom(pen, at(33), height - 33, 1.45)
      }
      return
    }
    pen.rect(0, height * (1 - bed * 0.8), width, height, '#1f5f4a')
    for (const [row, share] of [0.86, 0.66, 0.46, 0.26, 0.06].entries()) {
      const places = [0.02, 0.22, 0.42, 0.62, 0.82, 1.02].map(place => width * (place - (row % 2) * 0.1))
      const y = height * (1 - bed * share)
      for (const x of places) for (const turn of [-62, -20, 24, 64]) leaf(x, y, turn, 0.9)
      for (const x of places) drawBloom(pen, x, y - height * 0.02, 1.5)
    }
  })
}

/** A flower with the black outline that all has on such a card. */
function drawBloom(pen: Pen, x: number, y: number, size: number) {
  pen.times(6, index => {
    const angle = index * 1.047
    pen.circle(x + Math.cos(angle) * 10 * size, y + Math.sin(angle) * 10 * size, 8 * size + 2, INK)
  })
  drawFlower(pen, x, y, size, pen.pick(PETALS))
}

type Title = { x: number; top: number; bottom: number; most: number; ink: Colour; ground: Colour }

/** A name on a band, in as many lines as it needs to stay large. */
function writeTitle(pen: Pen, title: string, { x, top, bottom, most, ink, ground }: Title) {
  pen.rect(x - most / 2, top, most, bottom - top, ground, { rx: 6 })
  const lines = title.length > 9 ? breakLines(title, 'yeseva-one', (title.length * 0.72) / 2 + 1) : [title]
  const size = Math.min((bottom - top) / (lines.length * 1.08), 62)
  for (const [index, line] of lines.entries())
    writeText(pen, line, ink, {
      x,
      y: (top + bottom) / 2 + size * (0.36 + (index - (lines.length - 1) / 2) * 1.02),
      size,
      most: most * 0.92,
      typeface: 'yeseva-one',
    })
}

export function drawRays(
  pen: Pen,
  x: number,
  y: number,
  reach: number,
  colour: Colour,
  opacity: number,
  count = 14,
) {
  pen.times(count, index => {
    const angle = (index / count) * Math.PI * 2
    const at = (turn: number) => `${x + Math.cos(angle + turn) * reach} ${y + Math.sin(angle + turn) * reach}`
    pen.path(`M${x} ${y}L${at(0)}L${at(Math.PI / count)}Z`, colour, { opacity })
  })
}

/** Where the sign of the first side may stand, in parts of the sleeve. */
const BADGES = [
  [0.9, 0.235],
  [0.1, 0.235],
  [0.9, 0.7],
] as const

/** Small things are cut out less well than a boot that fills its photo. */
const LARGE = 0.35

function isWhole({ figure, whole }: Guest): boolean {
  if (!figure || Object.values(figure.ends).some(Boolean)) return false
  return figure.box.width * figure.box.height > whole.width * whole.height * LARGE
}

/** Other things, and places, are the sun itself. */
function showInSun({ pen, width, height, guests }: GuestScene, rim: Colour) {
  const [radius, y] = [width * 0.37, height * 0.54]
  pen.startFigure()
  pen.circle(width / 2, y, radius + 7, rim)
  pen.place(
    {
      clip: `M${width / 2 - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`,
    },
    () =>
      pen.place({ x: width / 2 - radius, y: y - radius }, () =>
        coverWith({ pen, width: radius * 2, height: radius * 2 }, guests[0]),
      ),
  )
}

/** Down to here there is only the name of a band, in parts of the height; and the line below it, in parts of the width. */
const [NAME, LINE] = [0.22, 0.008]

/** A band fills the sleeve below its name, or stands in the middle of it, if its picture is upright. */
function layBand({ pen, width, height }: Scene, { whole }: Guest, line: Colour): Place {
  const scale = Math.min(width / whole.width, (height * (1 - NAME)) / whole.height)
  const [wide, tall] = [whole.width * scale, whole.height * scale]
  const [x, y, edge] = [(width - wide) / 2, height - tall, width * LINE]
  pen.startFigure()
  pen.rect(x - edge, y - edge, wide + edge * 2, tall + edge, line)
  pen.picture(whole, { x, y, width: wide, height: tall })
  return { x, y, scale }
}

/** Below it stands what kind of music it is. */
const BAND = 0.93

/** The sleeve of a record. */
export function printAlbum(scene: GuestScene) {
  const { pen, width, height, wish, text } = scene
  const [title = 'Side A'] = readQuotes(scene)
  const [, genre = ''] = /", (.+?), the artist/.exec(text) ?? []
  // Without a kind of music there is nothing to say on the band.
  const foot = genre.trim() ? BAND : 1
  const isSad = /sad|accordion/.test(wish)
  const [top, low, sun] = chooseSleeve(wish)
  const drawSun = () => {
    pen.cover(pen.linear([top, low]))
    drawRays(pen, width / 2, height * 0.46, 500, sun, 0.16, 18)
    pen.circle(width / 2, height * 0.46, width * 0.4, pen.linear([sun, low]))
    for (let line = 0; line < 7; line++)
      pen.rect(0, height * (0.56 + line * 0.045), width, 2 + line * 1.2, low)
  }
  const [guest] = scene.guests
  const isGroup = guest.heads.length > 1
  const isSomebody = !isGroup && (guest.isBlank || guest.heads.length || guest.petHead || isWhole(guest))
  const stage = { ...scene, height: height * foot }
  const place = isSomebody ? showGuest(stage, drawSun, { face: 0.2, air: 0.21 }) : undefined
  if (!isSomebody) drawSun()
  const band = isGroup ? layBand(stage, guest, sun) : undefined
  if (!isSomebody && !isGroup) showInSun(scene, sun)
  // Nobody in the band wants letters across the face.
  const shown = place ?? band
  const faces = shown
    ? scene.guests[0].heads.map(({ face: { box } }) => ({
        x: (shown.x + (box.x + box.width / 2) * shown.scale) / width,
        top: (shown.y + box.y * shown.scale) / height,
        bottom: (shown.y + (box.y + box.height) * shown.scale) / height,
      }))
    : []
  const isHigh = faces.some(face => face.top < 0.15)
  const sign = BADGES.find(([x, y]) =>
    faces.every(face => Math.abs(face.x - x) > 0.16 || face.top > y + 0.06 || face.bottom < y - 0.06),
  )
  const isLight = lightnessOf(top) > 130
  const write = () =>
    writeText(pen, title, '#fffaf0', {
      x: width / 2,
      y: height * (isHigh ? 0.895 : 0.155),
      size: height * 0.15,
      most: width * 0.92,
      typeface: isSad ? 'yeseva-one' : 'limelight',
      stroke: darken(isLight ? low : top, isLight ? 0.62 : 0.4),
      strokeWidth: isLight ? 7 : 5,
    })
  // Letters in coloured light are only read in the dark, and half of them would lose it on somebody's hair.
  const isCovering = shown && guest.figure && shown.y + guest.figure.box.y * shown.scale < height * 0.12
  const print = (draw: () => void) => (isLight || isCovering ? pen.label(draw) : draw())
  print(write)
  pen.rect(0, height * foot, width, height, darken(top, 0.5))
  pen.hidePeople(`M0 ${height * foot}h${width}v${height}h${-width}Z`)
  pen.label(() =>
    writeText(pen, genre.toUpperCase(), '#fffaf0', {
      x: width / 2,
      y: height * 0.973,
      size: 11.5,
      most: width * 0.84,
      spacing: 0.2,
      weight: 600,
    }),
  )
  if (!sign) return
  const [x, y] = [width * sign[0], height * sign[1]]
  print(() => {
    pen.circle(x, y, 15, sun)
    writeText(pen, 'A', darken(top, 0.7), { x, y: y + 7, size: 20, typeface: 'limelight' })
  })
}

/** Where the name of a club begins at the sides of its poster, in parts of the height. */
const BANNER = 0.76

/** The star goes up for a header; the pitch has room for the name of the club, day and place stand below. */
export function printMatchPoster(scene: GuestScene) {
  const { pen, width, height, text, guests } = scene
  const [when = 'SUNDAY'] = readQuotes(scene)
  const [, where = ''] = /pitch: (.+)$/.exec(text) ?? []
  pen.cover(pen.linear(['#ffd166', '#ff7a4e']))
  drawRays(pen, width / 2, height * 0.42, 700, '#fff7e6', 0.5, 16)
  pen.startFigure()
  const [guest] = guests
  if (guest.isBlank) {
    const [player] = findPeople(scene, { outfit: 'tee', cloth: '#1d4f8f', pattern: 'stripes' })
    pen.place({ x: width * 0.43, y: height * 0.79, scale: height / 430 }, () => {
      if (player) drawStar(pen, player)
      drawBall(pen, KICK[0], KICK[1], 25)
    })
  } else {
    // Nobody is hidden by the name of the club.
    const free = { ...scene, height: height * BANNER }
    showGuest(free, () => undefined, {
      face: 0.27,
      closest: 0.32,
      air: 0.15,
      ground: 1.02,
      isNear: true,
      castShadow: place => throwBall(scene, place),
    })
  }
  const banner = `M0 ${height * BANNER}Q${width / 2} ${height * 0.68} ${width} ${height * BANNER}V${height}H0Z`
  pen.path(banner, '#1d6f5a')
  pen.hidePeople(banner)
  pen.line(`M0 ${height * 0.78}Q${width / 2} ${height * 0.7} ${width} ${height * 0.78}`, '#fff7e6', 3)
  pen.rect(0, height * 0.905, width, height * 0.095, '#16324f')
  pen.label(() => {
    const line = { typeface: 'staatliches', y: height * 0.971 } as const
    writeText(pen, when, '#ffb59e', {
      ...line,
      x: width * 0.05,
      size: 25,
      most: width * 0.48,
      align: 'start',
    })
    writeText(pen, where.toUpperCase(), '#fff7e6', {
      ...line,
      x: width * 0.95,
      size: 17,
      most: width * 0.42,
      align: 'end',
    })
  })
}

/** Into the upper corner where nobody's head is. */
function throwBall({ pen, width, height, guests }: GuestScene, place: Place) {
  const { seen } = guests[0].photo
  const [y, radius] = [height * 0.13, width * 0.1]
  const measureTaken = (side: number) => {
    const [middle, around] = [width * (0.5 + side * 0.34), radius * 1.15]
    let taken = 0
    for (let step = 0; step < 121; step++) {
      const [right, down] = [(step % 11) / 5 - 1, Math.floor(step / 11) / 5 - 1]
      const column = Math.round((middle + right * around - place.x) / place.scale)
      const row = Math.round((y + down * around - place.y) / place.scale)
      const isInside = row >= 0 && column >= 0 && column < seen.width && Math.hypot(right, down) < 1
      if (isInside && seen.figure[row * seen.width + column] > 0.5) taken++
    }
    return taken
  }
  const side = measureTaken(1) > measureTaken(-1) ? -1 : 1
  const x = width * (0.5 + side * 0.34)
  for (const [turn, far] of [
    [0.5, 1.25],
    [0.78, 1.34],
    [1.06, 1.25],
  ]) {
    const [right, down] = [-side * Math.cos(turn), Math.sin(turn)]
    const at = (distance: number) => `${x + right * radius * distance} ${y + down * radius * distance}`
    pen.line(`M${at(far)}L${at(far + 0.5)}`, '#16324f', 3.4)
  }
  drawBall(pen, x, y, radius)
}

function drawBall(pen: Pen, x: number, y: number, radius: number) {
  const spot = (angle: number, distance: number, size: number) => {
    const [left, top] = [x + Math.cos(angle) * distance, y + Math.sin(angle) * distance]
    const corners = Array.from({ length: 5 }, (_, index) => {
      const turn = angle + Math.PI + (index / 5) * Math.PI * 2
      return `${left + Math.cos(turn) * size} ${top + Math.sin(turn) * size}`
    })
    pen.path(`M${corners.join('L')}Z`, '#16324f')
  }
  const ball = `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`
  pen.circle(x, y, radius, '#fffaf0')
  pen.place({ clip: ball }, () => {
    spot(-0.3, 0, radius * 0.34)
    for (let index = 0; index < 5; index++) {
      const angle = -0.3 + Math.PI + (index / 5) * Math.PI * 2
      const at = (distance: number) => `${x + Math.cos(angle) * distance} ${y + Math.sin(angle) * distance}`
      pen.line(`M${at(radius * 0.3)}L${at(radius * 0.8)}`, '#16324f', radius * 0.05)
      spot(angle, radius * 0.95, radius * 0.3)
    }
  })
  pen.circle(x, y, radius, 'none', { stroke: '#16324f', 'stroke-width': radius * 0.06 })
}

/** How much of a panel a strip with words takes. */
const STRIP = 0.16
/** It covers where hair that goes on above a photo is least certain. */
const COVERED = 0.55

/** One panel of a comic: the person, the mood, and what they say. */
export function drawComicPanel(scene: GuestScene) {
  const { pen, width, height, wish, text } = scene
  const [, said = '...'] = /speech bubble: (.+)$/.exec(text) ?? []
  // Where the photo ends at their hair there is no air for words: they stand on a strip, and the drawing ends there, too.
  const strip = scene.guests[0].figure?.ends.top ? height * STRIP : 0
  drawInside(scene, 0, strip * COVERED, width, height - strip * COVERED, panel =>
    showGuest(
      { ...scene, ...panel },
      ground => {
        // The sun stands low: words are written on the sky.
        const inner = { ...ground, light: { ...ground.light, height: 0.6 } }
        if (/late|bus/.test(wish)) {
          drawPlace(inner, 'street')
          pen.times(26, () => {
            const [x, y] = [pen.between(0, width), pen.between(0, height)]
            pen.line(`M${x} ${y}h${pen.between(40, 120)}`, '#fffaf0', 2.4, { opacity: 0.7 })
          })
        } else if (/love/.test(wish)) {
          pen.cover(pen.linear(['#ff9fb6', '#ffe0d4']))
          pen.times(16, () =>
            drawHeart(
              pen,
              pen.between(0, width),
              pen.between(0, height),
              pen.between(8, 26),
              pen.pick(['#f25f5c', '#ff7fa0', '#ffffff']),
            ),
          )
        } else if (/confidence/.test(wish)) {
          pen.cover('#ffe066')
          drawRays(pen, width / 2, height * 0.5, 600, '#70c1b3', 0.9, 12)
        } else drawPlace(inner, 'school')
      },
      { face: 0.175, air: 0.25 },
    ),
  )
  if (strip) {
    pen.hidePeople(`M0 0h${width}v${strip}h${-width}Z`)
    pen.label(() => {
      pen.rect(0, 0, width, strip, '#fff4cf')
      pen.line(`M0 ${strip}h${width}`, '#22223b', 4)
    })
    const size = strip * 0.34
    writeBlock(pen, `“${said}”`, '#22223b', {
      ...{ x: width * 0.07, y: strip / 2 - size * 0.6, width: width * 0.86, height: strip * 0.8, size },
      ...{ typeface: 'comic-neue', weight: 700 },
    })
  } else
    pen.label(() =>
      drawBubbleWith(scene, said, {
        x: width * 0.5,
        y: height * 0.115,
        most: width * 0.86,
        tail: width * 0.46,
      }),
    )
  pen.label(() => pen.rect(2, 2, width - 4, height - 4, 'none', { stroke: '#22223b', 'stroke-width': 5 }))
}
