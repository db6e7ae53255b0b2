import { FOOT, renderSolids } from '../corner/renderSolids'
import type { Sheet } from '../kit/Pen'
import { buildSpirit } from './buildSpirits'
import { buildWall, raise, WALL } from './buildWall'

/** How many metres its picture shows, and how high the camera is: a little above the wall. */
const VIEW = { shown: 2.16, eye: WALL.tall + 0.62 }
/** The light of its lantern, and what a street at dusk adds. */
const DUSK = { side: -1, strength: 0.82, tint: [1.08, 0.97, 0.88], floor: [0.5, 0.32, 0.2] }
/** It is painted with finer brushes than the street: one knows it by its small face. */
const FINE = 0.8

const below = (rows: number) => FOOT - (WALL.tall - WALL.slab - WALL.row * rows) / VIEW.shown

/** In parts of its picture: a metre, where its feet are, and between which rows the wall can be repeated downwards. */
export const SPIRIT = {
  metre: 1 / VIEW.shown,
  feet: FOOT - WALL.tall / VIEW.shown,
  from: below(2),
  to: below(4),
}

/** A spirit on a garden wall in the light of its lantern, in a square. */
export function renderSpirit(shape: string, side: number): Promise<Sheet> {
  const spirit = buildSpirit(shape)
  const [x, y, z] = spirit.lantern
  const solids = [...buildWall(), ...spirit.solids.map(solid => raise(solid, WALL.tall))]
  return renderSolids(solids, side, VIEW, { ...DUSK, lamp: [x, y + WALL.tall, z + 0.22] }, FINE)
}
