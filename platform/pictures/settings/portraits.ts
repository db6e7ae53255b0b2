import type { Photo } from '../../sight/Seen'
import { drawInside } from '../formats'
import { findSpans } from '../guests/frameHeads'
import type { Guest, Head } from '../guests/Guest'
import { coverWith, drawOnFace, layFigure, type Place, placeGuest } from '../guests/placeGuest'
import { layHats } from '../hats/wearHats'
import { measureFace } from '../heads/measureFace'
import { HAT_LINE, measureSkull } from '../heads/measureSkull'
import type { Colour } from '../kit/colours'
import type { Draw, Scene } from '../kit/Scene'
import { describePerson, type Person } from '../people/describePerson'
import { BAND, EYES, FACE_LENGTH } from '../people/faces'
import { drawHat } from '../people/hats'
import { measurePetHead } from '../pets/measurePetHead'
import { drawPlace } from '../places/drawPlace'
import { type GuestScene, showGuest } from './showGuest'

/** Umber at the edges, light behind the head, as portrait painters lay it out. */
function drawStudio({ pen, width, height, words }: Scene) {
  const ground = /soft green/.test(words)
    ? ['#8f9468', '#5f5a3c', '#3a2a1c']
    : ['#a08a68', '#6a4a34', '#33221a']
  pen.cover(pen.radial(ground, 0.36, 0.34, 0.82))
  pen.glow(width * 0.2, height * 0.24, height * 0.5, '#f3dca6', 0.4)
}

/** With less than this of the height filled, a group sits below an empty wall. */
const LEAST_FILLED = 0.76
/** A wide canvas on an upright wall: its sides, and how wide its frame is, in parts of the width. */
const CANVAS = { wide: 0.86, tall: 0.68, frame: 0.05 }

export function sitForOil(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const { x: across, y: down } = findSpans(guests[0])
  const row = Math.max(...across.map(([, to]) => to)) - Math.min(...across.map(([from]) => from))
  const rest = guests[0].whole.height - Math.min(...down.map(([from]) => from))
  if (guests[0].heads.length < 2 || rest * (width / row) > height * LEAST_FILLED)
    return void showGuest(scene, drawStudio)
  pen.cover(pen.linear(['#4c5a4a', '#2f3a31'], 0.4, 1))
  pen.startFigure()
  const [wide, tall, frame] = [width * CANVAS.wide, width * CANVAS.tall, width * CANVAS.frame]
  const [x, y] = [(width - wide) / 2, (height - tall) * 0.44]
  pen.withoutLight(() => {
    pen.blur(7, () =>
      pen.rect(x - frame, y - frame + 9, wide + frame * 2, tall + frame * 2, '#10150f', { opacity: 0.6 }),
    )
    for (const [reach, colours] of [
      [1, ['#e8c26a', '#9a6a22']],
      [0.72, ['#a87628', '#f0d07e']],
      [0.3, ['#6b4514', '#c9973c']],
    ] as const)
      pen.rect(
        x - frame * reach,
        y - frame * reach,
        wide + frame * reach * 2,
        tall + frame * reach * 2,
        pen.linear([...colours], 1, 1),
      )
  })
  drawInside(scene, x, y, wide, tall, inner => {
    const canvas = { ...scene, ...inner }
    inner.pen.rect(
      0,
      0,
      inner.width,
      inner.height,
      inner.pen.radial(['#8f9468', '#5f5a3c', '#3a2a1c'], 0.36, 0.34, 0.82),
    )
    placeGuest(canvas, guests[0], { face: 0.2 })
  })
}

export function enjoyGoldenHour(scene: GuestScene) {
  const { pen, width, height } = scene
  showGuest(
    scene,
    inner => {
      drawPlace(inner)
      pen.glow(width * 0.24, height * 0.3, height * 0.62, '#ffd98f', 0.95)
      pen.glow(width * 0.24, height * 0.3, height * 0.2, '#fffbe6', 1)
    },
    { face: 0.2 },
  )
  pen.glow(width * 0.12, height * 0.12, height * 0.55, '#ffb45e', 0.34)
  if (/grass|meadow/.test(scene.words)) growGrass(scene)
}

/** Blades close to the lens, out of focus and with the sun in them; the wind bends them all to one side. */
function growGrass({ pen, width, height }: Scene) {
  for (const [blur, count, tall, wide, colours] of [
    [7, 30, 0.1, 10, ['#d9a84f', '#e3b865', '#c79a48']],
    [2, 40, 0.11, 4, ['#eec26a', '#f6d98f', '#dcae56']],
  ] as const)
    pen.blur(blur, () =>
      pen.times(count, () => {
        const [x, lean] = [pen.between(-0.1, 1.02) * width, pen.between(12, 50)]
        const [top, foot] = [height * (1 - tall * pen.between(0.3, 1)), height + 20]
        const half = pen.between(0.4, 1) * wide
        const bend = (foot + top) / 2
        pen.path(
          `M${x - half} ${foot}Q${x - half * 0.6} ${bend} ${x + lean} ${top}Q${x + half} ${bend} ${x + half} ${foot}Z`,
          pen.pick([...colours]),
        )
      }),
    )
}

/** Whoever it is wears the hat that the words describe. */
export function wearHat(scene: GuestScene) {
  const { wish } = scene
  const { hat = 'beret', cloth } = describePerson('', wish)
  const [guest] = scene.guests
  const drawStudio = ({ pen }: Scene) => {
    const [light, dark] = pen.pick<[Colour, Colour]>([
      ['#f3c9a8', '#d98f6c'],
      ['#cfe0d8', '#8fb3a6'],
      ['#e9dcf2', '#b79fcb'],
      ['#f4e0a8', '#dcb45c'],
    ])
    pen.cover(pen.radial([light, light, dark], 0.4, 0.36, 0.85))
  }
  if (guest.heads.length && guest.figure) {
    scene.pen.startFigure()
    const place = coverWith(scene, guest)
    layHats(scene.pen, guest.photo, place, 'behind')
    layFigure(scene.pen, guest.figure, place)
    return layHats(scene.pen, guest.photo, place, 'front')
  }
  const place = showGuest(scene, drawStudio, {
    eyes: 0.5,
    hasHat: true,
    castShadow: at => layHats(scene.pen, guest.photo, at, 'behind'),
  })
  if (place && guest.photo.hats?.length) layHats(scene.pen, guest.photo, place, 'front')
  else if (place) putOnHats(scene, guest, { place, hat, cloth: hat === 'beret' ? '#b5303a' : cloth })
}

type Hats = Pick<Person, 'hat' | 'cloth'> & { place: Place }

/** A hat for everybody who was placed in the scene. */
function putOnHats(scene: Scene, guest: Guest, { place, ...wishes }: Hats) {
  const { pen } = scene
  const wearer = { ...describePerson('', ''), ...wishes }
  // Whoever stands lower stands in front.
  const heads = guest.heads.toSorted((a, b) => measureFace(a.face).eyes[1] - measureFace(b.face).eyes[1])
  for (const head of heads) {
    const { x, half } = measureSkull(guest.photo, head.face)
    const isMirrored = wishes.hat === 'beret' && x < 0
    const sink = findSink(guest.photo, head)
    // Pulled over the forehead it must be wider.
    const size = ((half * FACE_LENGTH) / BAND.half) * (1 + (sink / FACE_LENGTH) * 0.7)
    drawOnFace(scene, place, head, () =>
      pen.place({ x: EYES.x + x * FACE_LENGTH, y: EYES.y - HAT_LINE * FACE_LENGTH + sink }, () =>
        pen.place({ scale: isMirrored ? -size : size }, () =>
          pen.place({ x: -150, y: -BAND.y, clip: cutBrim(head, heads, size) }, () => drawHat(pen, wearer)),
        ),
      ),
    )
  }
  if (guest.heads.length || !guest.figure) return
  const { box, ends } = guest.figure
  const pet = guest.photo.seen.head || ends.bottom ? measurePetHead(guest) : undefined
  if (pet) {
    const { brow, forehead, head } = pet
    const width = Math.min(Math.min(head.width, head.height) * 0.66, Math.max(head.width * 0.5, forehead))
    const at = { x: place.x + brow[0] * place.scale, y: place.y + brow[1] * place.scale }
    return pen.place({ ...at, scale: (width * place.scale) / (BAND.half * 2) }, () =>
      pen.place({ x: -150, y: -BAND.y }, () => drawHat(pen, wearer)),
    )
  }
  // Without a head the hat sits on top of whatever it is.
  const size = (Math.min(box.width, box.height) * place.scale) / 330
  const top = { x: place.x + (box.x + box.width / 2) * place.scale, y: place.y + box.y * place.scale }
  pen.place({ x: top.x, y: top.y + 20 * size, scale: size }, () =>
    pen.place({ x: -150, y: -112 }, () => drawHat(pen, wearer)),
  )
}

/** A wide brim ends before the face beside it. In units of the hat, which is drawn in `size`. */
function cutBrim({ face }: Head, heads: Head[], size: number): string | undefined {
  const { eyes, length } = measureFace(face)
  const beside = heads.flatMap(({ face: other }) => {
    const [x, y] = measureFace(other).eyes
    return other !== face && Math.abs(y - eyes[1]) < NEAR * length ? [Math.abs(x - eyes[0]) / length] : []
  })
  if (!beside.length) return undefined
  const reach = Math.max(LEAST_BRIM, (Math.min(...beside) * BEFORE * FACE_LENGTH) / size)
  return `M${150 - reach} 100a${reach} 200 0 0 1 ${reach * 2} 0a${reach} 44 0 0 1 ${-reach * 2} 0Z`
}

/** Heads further above or below are not in the way, in lengths from the eyes to the chin. */
const NEAR = 2.4
/** How much of the way to the next face a brim takes, and how far it reaches at least. */
const BEFORE = 0.62
const LEAST_BRIM = 84

const BRIM = 0.6
/** How much lower a hat sits where the forehead ends early, in the units of drawn faces: an old hat was there, or the photo ends. */
function findSink({ seen }: Photo, { face }: Head): number {
  const { eyes, chin } = measureFace(face)
  const [across, down] = [eyes[0] - chin[0], eyes[1] - chin[1]]
  let above = 0
  while (above < BRIM) {
    const [x, y] = [eyes[0] + across * above, eyes[1] + down * above].map(Math.round)
    if (y < 0 || seen.figure[y * seen.width + x] < 0.5) break
    above += 0.02
  }
  return Math.max(0, BRIM - 0.03 - above) * FACE_LENGTH
}

/** A model in the atelier, wax lines on the cloth behind. */
export function poseInBatik(scene: GuestScene) {
  showGuest(
    scene,
    ({ pen, width, height }) => {
      pen.cover(pen.radial(['#f2e3c6', '#d9bf95', '#b08f63'], 0.36, 0.34, 0.9))
      for (const side of [0, 1])
        for (let fold = 0; fold < 4; fold++)
          pen.rect(
            width * (side ? 0.86 + fold * 0.045 : -0.03 + fold * 0.045),
            0,
            width * 0.04,
            height,
            ['#27356e', '#33427f', '#1f2a5a', '#2c3a75'][fold],
          )
    },
    { face: 0.15 },
  )
}

/** In new clothes against a plain wall. */
export function tryOn(scene: GuestScene) {
  const [guest, garment] = scene.guests
  if (!garment || !guest.heads.length) {
    scene.pen.startFigure()
    return void coverWith(scene, guest)
  }
  const drawWall: Draw = ({ pen }) =>
    pen.cover(pen.radial(['#efe7df', '#dccfc4', '#b9a698'], 0.4, 0.34, 0.95))
  // Whoever doesn't stand there from head to toe comes closer.
  showGuest(scene, drawWall, { face: guest.figure?.ends.bottom ? 0.155 : 0.09 })
}
