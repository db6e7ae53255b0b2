import type { CutOut } from '../guests/Guest'
import type { Place } from '../guests/placeGuest'
import type { Scene } from '../kit/Scene'
import { drawLedge } from '../places/drawLedge'
import { drawPlace } from '../places/drawPlace'
import { lightScene, setStage } from '../words/stage/setStage'
import { type GuestScene, showGuest } from './showGuest'

/** In the place that the words name, with its light on everybody. Things lie on something near. */
export function travel(scene: GuestScene) {
  const { reading, guests } = scene
  const [{ figure, heads, photo }] = guests
  const isThing = figure && !heads.length && !photo.seen.head && !reading
  const drawGround = (inner: Scene) => {
    if (reading) setStage(lightScene(inner, reading), reading, [])
    else drawPlace(inner)
    if (!isThing) return
    inner.pen.startProps()
    drawLedge(inner)
  }
  const wishes = {
    face: 0.15,
    air: 0.12,
    ...(isThing ? { ground: 0.9, tall: isUpright(figure) ? 0.62 : 0.46 } : { hasShadow: true }),
  }
  const castShadow = isThing ? (place: Place) => shadeBelow(scene, figure, place) : undefined
  showGuest(scene, drawGround, { ...wishes, castShadow })
}

/** Bottles, and people whose face doesn't show. */
const isUpright = ({ box }: CutOut) => box.height > box.width * 1.8

const LAYERS = 8
/** How flat shadows lie. */
const FLAT = 0.3

/** The shadow on the ground has the shape of what throws it; it grows softer away from it. */
function shadeBelow({ pen }: Scene, { rim, box }: CutOut, { x, y, scale }: Place) {
  const [across, down] = [box.width * scale, box.height * scale]
  const [left, floor] = [x + box.x * scale, y + box.y * scale + down]
  for (let layer = 0; layer < LAYERS; layer++) {
    const wider = (layer - 2) * across * 0.012
    const height = down * FLAT + layer * 2.2
    const place = {
      x: left - wider + layer * 0.8,
      y: floor - height + 1 + layer * 0.9,
      width: across + wider * 2,
      height,
    }
    pen.place({ opacity: 0.1 }, () => pen.silhouette(rim, place, '#160d12'))
  }
}
