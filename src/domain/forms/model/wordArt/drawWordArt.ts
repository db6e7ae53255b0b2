/*
 * Paints the layers of word art on a 2D context whose units are frame pixels: the area, the
 * guides, the text and its selection with handles. Text and selection go through inFrameOf, which
 * moves the origin to the clamped middle and turns the context, so both are laid out around 0,0 as
 * if unturned. Callers choose the order, and later layers cover earlier ones.
 */
import editIcon from '#/ui-kit/icons/svg/handle-edit.svg?raw'
import rotateIcon from '#/ui-kit/icons/svg/handle-rotate.svg?raw'
import scaleIcon from '#/ui-kit/icons/svg/handle-scale.svg?raw'
import { fontOf, type WordArtData } from './wordArtData'
import { type Area, clampDrawCenter, FRAME, HANDLE_CORNERS, WordArtHandle } from './wordArtGeometry'

/**
 * Shared with the border of the text box, so that editing looks like selecting.
 */
export const FRAME_COLOR = 'rgba(135, 92, 255, 1)'
export const RIM_COLOR = 'rgba(208, 213, 221, 1)'
const GUIDE_COLOR = 'rgb(255, 139, 107)'
const HANDLE_RADIUS = 10
const ICON_SIZE = 12
const ICON_BOX = 24
/** The letters of this family sit too high in their line. */
const SHIFTED_FONT = { fontFamily: 'Kalam', shift: 4 }

const ICONS: Record<WordArtHandle, string> = {
  [WordArtHandle.edit]: editIcon,
  [WordArtHandle.rotate]: rotateIcon,
  [WordArtHandle.scale]: scaleIcon,
}

type Context = CanvasRenderingContext2D

/** The part of the frame that becomes the picture. */
export function drawArea(context: Context, { width, height }: Area, color: string) {
  context.fillStyle = color
  // Centred in the frame: a 3:4 area is 167.25 wide and starts at (223 - 167.25) / 2 = 27.875.
  context.fillRect((FRAME - width) / 2, (FRAME - height) / 2, width, height)
}

export function drawGuides(
  context: Context,
  { vertical, horizontal }: { vertical: boolean; horizontal: boolean },
) {
  context.fillStyle = GUIDE_COLOR
  if (horizontal) context.fillRect(0, FRAME / 2 - 0.5, FRAME, 1)
  if (vertical) context.fillRect(FRAME / 2 - 0.5, 0, 1, FRAME)
}

export function drawText(context: Context, data: WordArtData, top?: number) {
  const { text, fontSize, fontFamily, fill, width, height } = data
  const shift = fontFamily === SHIFTED_FONT.fontFamily ? SHIFTED_FONT.shift : 0
  inFrameOf(context, data, top, () => {
    context.font = fontOf(data)
    context.fillStyle = fill
    context.textAlign = 'left'
    context.textBaseline = 'top'
    text.split('\n').forEach((line, index) => {
      // Lines are one font size apart, as the box height is computed. Two lines at size 32 give a
      // height of 64 and tops at -32 and 0.
      context.fillText(line, -width / 2, -height / 2 + fontSize * index + shift)
    })
  })
}

export function drawSelection(context: Context, data: WordArtData, top?: number) {
  const { width, height } = data
  inFrameOf(context, data, top, () => {
    context.lineWidth = 1
    context.strokeStyle = FRAME_COLOR
    context.strokeRect(-width / 2, -height / 2, width, height)
    for (const { handle, across, down } of HANDLE_CORNERS) {
      drawHandle(context, ICONS[handle], (across * width) / 2, (down * height) / 2)
    }
  })
}

/** Draws from the middle of a text, turned as it is. */
function inFrameOf(context: Context, data: WordArtData, top: number | undefined, draw: () => void) {
  // The same clamping as in hitWordArt; if the two differed, handles would be caught beside where
  // they are seen.
  const { x, y } = clampDrawCenter(data, top)
  context.save()
  context.translate(x, y)
  context.rotate(data.angle)
  draw()
  context.restore()
}

function drawHandle(context: Context, icon: string, x: number, y: number) {
  context.save()
  context.translate(x, y)
  context.beginPath()
  context.arc(0, 0, HANDLE_RADIUS, 0, 2 * Math.PI)
  context.fillStyle = 'white'
  context.fill()
  context.strokeStyle = RIM_COLOR
  context.stroke()
  context.translate(-ICON_SIZE / 2, -ICON_SIZE / 2)
  // Icon paths use a 24 unit box, so they shrink by half, and the line width of 2.75 set below
  // comes out as 1.375.
  context.scale(ICON_SIZE / ICON_BOX, ICON_SIZE / ICON_BOX)
  context.lineWidth = 2.75
  context.lineCap = 'round'
  context.lineJoin = 'round'
  context.strokeStyle = 'black'
  // Takes the first path of the icon only. The space before d keeps an attribute such as id from
  // matching; without a match the path is empty and just the disc shows.
  context.stroke(new Path2D(/ d="([^"]+)"/.exec(icon)?.[1]))
  context.restore()
}
