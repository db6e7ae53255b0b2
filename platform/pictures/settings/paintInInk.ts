import type { Photo } from '../../sight/Seen'
import type { CutOut, Guest } from '../guests/Guest'
import { coverWith, type Place, placeGuest } from '../guests/placeGuest'
import { measureFace, middleOfHead } from '../heads/measureFace'
import type { Scene } from '../kit/Scene'
import { INK_BRIDGES } from '../places/inkBridges'
import { drawInkLandscape, drawInkRidges } from '../places/inkLandscape'
import type { GuestScene } from './showGuest'

const [PAPER, INK, RED] = ['#f4f0e4', '#1f262c', '#b5402f']

const STANDING = { face: 0.2, air: 0.08, ground: 0.95, tall: 0.82, isNear: true, isLoose: true }
/** How much of the sheet must be free for a bridge. */
const BRIDGE = 0.36
const WIDE = 0.84

/** Where a place begins that stands before the mountains, and from where on all of it is there, in parts of the height. */
const [FIRST, FULL] = [0.26, 0.5]

function riseFromMist({ pen, width, height }: Scene, guest: Guest) {
  const veil = pen.linear([
    ['#ffffff', 0],
    ['#ffffff', 1],
  ])
  const shape = () => {
    pen.rect(0, height * FIRST, width, height * (FULL - FIRST), veil)
    pen.rect(0, height * FULL - 1, width, height, '#ffffff')
  }
  pen.inside(shape, () =>
    pen.place({ y: height * FIRST }, () => coverWith({ pen, width, height: height * (1 - FIRST) }, guest)),
  )
}

/** The place in a photo rises out of mist; people, animals and things stand before far hills. */
export function paintInInk(scene: GuestScene) {
  const { pen, width, guests } = scene
  const [guest] = guests
  if (guest.isBlank) return drawInkLandscape(scene)
  if (!guest.figure || showsPlace(guest, guest.figure)) {
    drawInkRidges(scene, 3)
    pen.startFigure()
    riseFromMist(scene, guest)
    layMist(scene, 0.68, 1)
    crossBridge(scene, 0.78)
    return pressSeal(scene)
  }
  // Whom the photo cuts off on one side stands there.
  const { box, ends } = guest.figure
  const isLeft = ends.left === ends.right ? pen.random() < 0.5 : ends.left
  drawInkRidges(scene, 4, isLeft ? 0.76 : 0.24)
  layMist(scene, 0.5, 0.9)
  pen.startFigure()
  // Where the photo ended the sheet may end, too, if no face comes near its edge. Elsewhere mist hides that.
  const isAside = hasRoom(guest, isLeft)
  const free = {
    ...guest,
    figure: {
      ...guest.figure,
      ends: { ...ends, left: isLeft && ends.left && isAside, right: !isLeft && ends.right && isAside },
    },
  }
  const place = placeGuest(scene, free, { ...STANDING, x: isLeft ? 0.32 : 0.68 })
  if (place && ends.left && !free.figure.ends.left) hideInMist(scene, guest.photo, place, -1)
  if (place && ends.right && !free.figure.ends.right) hideInMist(scene, guest.photo, place, 1)
  riseFromClouds(scene)
  if (!place) return
  const [left, right] = [box.x, box.x + box.width].map(side => (place.x + side * place.scale) / width)
  // Nobody's shoulder is a bridge, and nobody wears a seal in their hair.
  if (Math.max(left, 1 - right) > BRIDGE) crossBridge(scene, left > 1 - right ? left / 2 : (1 + right) / 2)
  pressSeal(scene, right > SEAL.x ? 1 - SEAL.x - SEAL.wide : SEAL.x)
}

/** How far from the edge of the sheet the middle of a face stays, in lengths from the eyes to the chin. */
const ASIDE = 1.05

function hasRoom({ heads, photo }: Guest, isLeft: boolean): boolean {
  const rooms = heads.map(({ face }) => {
    const x = middleOfHead(face)
    return (isLeft ? x : photo.raster.width - x) / measureFace(face).length
  })
  return Math.min(...rooms, heads.length ? Number.POSITIVE_INFINITY : 0) > ASIDE
}

/** What reaches from side to side, or up to the sky, and has no face is the place itself. */
function showsPlace({ heads, petHead, photo }: Guest, { box, ends }: CutOut): boolean {
  return !heads.length && !petHead && (ends.top || box.width > photo.raster.width * WIDE)
}

/** From `top` down the hills dissolve into the paper. */
function layMist({ pen, width, height }: Scene, top: number, strength: number) {
  const mist = pen.linear([
    [PAPER, 0],
    [PAPER, 0.8 * strength],
    [PAPER, strength],
  ])
  pen.rect(0, height * top, width, height * (1 - top) + 1, mist)
}

/** How wide the mist is at the edge of a photo, how uneven, and how soft, in parts of the height. */
const MIST = { wide: 0.105, uneven: 0.035, soft: 0.035, step: 0.07 }

/** Drifts before the edge of a photo, but only where that cuts somebody off: beside it hills go on. */
function hideInMist({ pen, width, height }: Scene, { raster, seen }: Photo, place: Place, side: number) {
  const edge = place.x + (side > 0 ? raster.width * place.scale : 0)
  const column = side > 0 ? seen.width - 2 : 1
  const isCut = (y: number) => {
    const [from, to] = [-1, 1].map(way => Math.round((y + way * height * MIST.step - place.y) / place.scale))
    for (let row = Math.max(0, from); row < Math.min(seen.height, to); row++)
      if (seen.figure[row * seen.width + column] > 0.2) return true
    return false
  }
  const puffs = Array.from({ length: Math.ceil(1.2 / MIST.step) }, (_, index) => {
    const y = height * (index * MIST.step - 0.1)
    const radius = height * (MIST.wide + MIST.uneven * pen.between(-1, 1))
    const x = edge + side * height * MIST.wide * 0.3
    return isCut(y)
      ? `M${x - radius} ${y}a${radius} ${radius} 0 1 1 ${radius * 2} 0a${radius} ${radius} 0 1 1 ${-radius * 2} 0Z`
      : ''
  })
  pen.label(() =>
    pen.blur(height * MIST.soft, () => {
      pen.rect(0, -height / 2, width, height * 2, 'none')
      pen.path(puffs.join(''), PAPER)
    }),
  )
}

/** Where the clouds lie from which people rise, and how wide and tall one of them is, in parts of the height. */
const CLOUDS = { y: 0.95, wide: 0.17, tall: 0.1, soft: 0.028 }

/** They lie on the finished painting: no line of a brush goes on in them. */
function riseFromClouds({ pen, width, height }: Scene) {
  const { y, wide, tall, soft } = CLOUDS
  const step = wide * height * 0.8
  const clouds = Array.from({ length: Math.ceil(width / step) + 2 }, (_, index) => {
    const [across, down] = [wide * height * pen.between(0.8, 1.3), tall * height * pen.between(0.6, 1.25)]
    return { x: (index - 0.5) * step, across, down }
  })
  const outline = clouds
    .map(({ x, across, down }) => `M${x - across} ${height * y}a${across} ${down} 0 1 1 ${across * 2} 0Z`)
    .join('')
  pen.label(() => {
    pen.blur(height * soft, () => {
      // Softness needs room above them.
      pen.rect(0, height / 2, width, height, 'none')
      pen.path(outline, PAPER)
    })
    const veil = pen.linear([
      [PAPER, 0],
      [PAPER, 1],
      [PAPER, 1],
    ])
    const top = height * (y - tall)
    pen.rect(0, top, width, height - top + 1, veil)
  })
}

/** Somebody as small as people are in such hills. */
function crossBridge(scene: Scene, x: number) {
  const { pen, width, height } = scene
  const bridge = pen.pick(INK_BRIDGES)
  pen.place({ x: width * x, y: height * 0.835, scale: (height / 300) * 0.66 }, () => bridge(pen, INK))
}

/** Where on a wide sheet the seal begins, and how much of its width it takes. */
const SEAL = { x: 0.935, wide: 0.035 }

function pressSeal({ pen, width, height }: Scene, x = SEAL.x) {
  pen.label(() =>
    pen.place({ x: width * x, y: height * 0.07, scale: height / 320 }, () => {
      pen.path('M0.6 0.4L19.5 0L20 10L19.4 22.6L9 23L0.2 22.4L0 11Z', RED)
      pen.line('M10 3.6V19.6M4 11.6H16M5.4 4.6H14.6', PAPER, 2.1)
    }),
  )
}
