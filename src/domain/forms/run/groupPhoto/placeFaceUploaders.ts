import { clamp } from '#/foundation/util/clamp'
import type { Rect, Size } from './faceBoxes'

const EDGE = 4
const BOX_RIM = 2
const SIDE_GAP = 8
/** Cells and faces may overlap by this much. */
const OVERLAP_ALLOWED = 10
const PANEL_EDGE = 6

const FACE_CELL: Size = { width: 70, height: 78 }
/** The cell of the layer in which a face is picked by tapping it. */
export const SMALL_FACE_CELL: Size = { width: 58, height: 68 }

export type Direction = 'bottom' | 'top' | 'left' | 'right'
type FacePlacement = {
  left: number
  top: number
  direction: Direction
  /** How far the cell had to move from its ideal place. */
  offset: number
  /** How far the pointer moves right, back to its face. */
  triangle?: number
}

type Options = {
  /** Kept faces in pixels of the picture, and the scale at which it is drawn. */
  boxes: Rect[]
  scale: number
  /** The drawn picture's corner inside the container. */
  origin: { left: number; top: number }
  container: Size
  cell?: Size
  /** Width of the panel that is open for a face. */
  panelWidth?: number
}

type Candidate = FacePlacement & Size

/** Places an upload cell beside each face, in coordinates of the container, where it covers the least. */
export function placeFaceUploaders({
  boxes,
  scale,
  origin,
  container,
  cell = FACE_CELL,
  panelWidth = 0,
}: Options): FacePlacement[] {
  const faces = boxes.map(
    ([x, y, w, h]): Rect => [
      x * scale - BOX_RIM + origin.left,
      y * scale - BOX_RIM + origin.top,
      w * scale + 2 * BOX_RIM,
      h * scale + 2 * BOX_RIM,
    ],
  )
  const placed: Rect[] = []
  return faces.map((face, index) => {
    const obstacles = [...faces.filter((_, other) => other !== index), ...placed]
    const best = listCandidates(face, cell, container)
      .map(candidate => avoid(candidate, obstacles))
      .reduce((least, candidate) => (candidate.offset < least.offset ? candidate : least))
    placed.push(rectOf(best))
    const { left, top, direction, offset } = best
    const triangle = panelWidth ? Math.max(0, left + panelWidth - (container.width - PANEL_EDGE)) : 0
    return { left: left - triangle, top, direction, offset, ...(triangle && { triangle }) }
  })
}

function listCandidates([x, y, w, h]: Rect, { width, height }: Size, container: Size): Candidate[] {
  const centred = x + w / 2 - width / 2
  const left = clamp(centred, EDGE, container.width - EDGE - width)
  const below = Math.max(0, y + h + height + EDGE - container.height)
  const above = Math.max(0, height + EDGE - y)
  const beside = { top: y + h / 2 - height / 2, width: height, height: width }
  const before = Math.max(0, height + EDGE - x)
  const after = Math.max(0, x + w + height + EDGE - container.width)
  return [
    { direction: 'bottom', left, top: y + h - below, width, height, offset: below },
    { direction: 'top', left, top: y - height + EDGE + above, width, height, offset: above },
    { direction: 'left', left: x - height + before, ...beside, offset: before },
    { direction: 'right', left: x + w + SIDE_GAP - after, ...beside, offset: after },
  ]
}

/** Moves a candidate out of the way, back towards its face. */
function avoid(candidate: Candidate, obstacles: Rect[]): Candidate {
  const overlaps = obstacles
    .map(obstacle => overlapOf(rectOf(candidate), obstacle))
    .filter(({ across, down }) => across > 0 && down > 0)
  const across = Math.max(0, ...overlaps.map(overlap => overlap.across))
  const down = Math.max(0, ...overlaps.map(overlap => overlap.down))
  const { direction, left, top, offset } = candidate
  switch (direction) {
    case 'bottom':
      return { ...candidate, top: top - down, offset: offset + down }
    case 'top':
      return { ...candidate, top: top + down, offset: offset + down }
    case 'left':
      return { ...candidate, left: left + across, offset: offset + across }
    case 'right':
      return { ...candidate, left: left - across, offset: offset + across }
  }
}

const rectOf = ({ left, top, width, height }: Candidate): Rect => [left, top, width, height]

/** By how much two boxes overlap beyond what is allowed. */
function overlapOf([x, y, w, h]: Rect, [x2, y2, w2, h2]: Rect) {
  return {
    across: Math.min(x + w, x2 + w2) - Math.max(x, x2) - OVERLAP_ALLOWED,
    down: Math.min(y + h, y2 + h2) - Math.max(y, y2) - OVERLAP_ALLOWED,
  }
}
