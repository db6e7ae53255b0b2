/*
 * Draws a 1200 by 630 PNG on a canvas, layer by layer, and each layer relies on those below it.
 * The pictures come first, cropped into the boxes that the layout gives them; then a blurred copy
 * of them is taken, from which the text panes get their frosted look. The shade, the arrow and the
 * labels follow on top. All helpers share one context, so the font, path and alignment that one of
 * them leaves behind are still set for the next.
 */
import { type Box, COVER, cropToFill, placeInputs, RESULT_BOX, wrapText } from './publicationCoverLayout'

const BLUR = 'blur(12px)'
const TEXT = { x: 30, y: 27, width: 540, line: 45, padding: 32, inset: 24, font: '32px Arial', color: '#fff' }
const GLASS = { fill: '#262b33db', line: 'rgba(255, 255, 255, 0.16)', lineWidth: 3, radius: 24 }
const SHADE = { top: 504, color: '46, 46, 46', strength: 0.8 }
const ARROW = { x: 558, y: 556, width: 84, height: 54, head: 20, line: 6 }
const LABELS = { y: 586, font: '36px Arial', texts: { Input: 299.5, Result: 899.5 } }

/**
 * The wide picture that stands for an app where a link to it is shown: what goes in on the left, under its words, and
 * what comes out on the right. Load the pictures with `loadImage`, which fails for one that can't be had.
 */
export async function composePublicationCover(
  inputs: HTMLImageElement[],
  result: HTMLImageElement,
  texts: string[],
): Promise<File> {
  const cover = createCanvas()
  // A new canvas is transparent: the black shows in the 2 px seam between the halves, from 599 to
  // 601, and through pictures with clear parts.
  cover.fillStyle = '#000'
  cover.fillRect(0, 0, COVER.width, COVER.height)
  const boxes = placeInputs(inputs.length)
  // Beyond four inputs there are still four boxes, so a fifth picture is left out; without the cut
  // its box would be undefined.
  for (const [index, input] of inputs.slice(0, boxes.length).entries()) fill(cover, input, boxes[index])
  fill(cover, result, RESULT_BOX)

  // Copied before any text is written, so that no pane shows the words or the pane of another.
  const blurred = createCanvas()
  blurred.filter = BLUR
  blurred.drawImage(cover.canvas, 0, 0)
  writeTexts(cover, blurred.canvas, texts)
  // Must come before the arrow and the labels, which it would darken otherwise.
  shadeBottom(cover)
  drawArrow(cover)
  writeLabels(cover)

  const blob = await new Promise<Blob | null>(resolve => cover.canvas.toBlob(resolve, 'image/png'))
  if (!blob) throw new Error('The cover could not be drawn')
  return new File([blob], 'fileName.png', { type: 'image/png' })
}

function createCanvas(): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), COVER)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('This browser draws no pictures')
  return context
}

function fill(cover: CanvasRenderingContext2D, picture: HTMLImageElement, box: Box) {
  // The natural size, because the source rectangle of `drawImage` counts in the picture's own
  // pixels. Of a 1200 by 630 picture the left half shows the middle 599 px, from x 300.5.
  const size = { width: picture.naturalWidth, height: picture.naturalHeight }
  const { x, y, width, height } = cropToFill(size, box)
  cover.drawImage(picture, x, y, width, height, box.x, box.y, box.width, box.height)
}

/** Each on a pane of frosted glass, from the top down. */
function writeTexts(cover: CanvasRenderingContext2D, blurred: HTMLCanvasElement, texts: string[]) {
  cover.font = TEXT.font
  cover.textAlign = 'left'
  cover.textBaseline = 'middle'
  let top = TEXT.y
  for (const text of texts) {
    // Measures with the font set above. Three lines at most come back, so a pane is 77, 122 or 167
    // px high for one, two or three.
    const lines = wrapText(text, TEXT.width - 40, line => cover.measureText(line).width)
    const height = TEXT.line * lines.length + TEXT.padding
    cover.save()
    cover.beginPath()
    cover.roundRect(TEXT.x, top, TEXT.width, height, GLASS.radius)
    cover.clip()
    cover.drawImage(blurred, 0, 0)
    cover.fillStyle = GLASS.fill
    cover.fill()
    // Ends the clip but keeps the path, which is no part of the saved state. The border can thus
    // be stroked at its full width, half of it outside the pane.
    cover.restore()
    cover.strokeStyle = GLASS.line
    cover.lineWidth = GLASS.lineWidth
    cover.stroke()

    cover.fillStyle = TEXT.color
    // The middle of the first line, as the baseline is `middle`: 38.5 px below the top, half of a
    // one-line pane.
    const firstLine = top + (TEXT.padding + TEXT.line) / 2
    for (const [index, line] of lines.entries()) {
      cover.fillText(line, TEXT.x + TEXT.inset, firstLine + TEXT.line * index)
    }
    top += height + TEXT.y
  }
}

function shadeBottom(cover: CanvasRenderingContext2D) {
  const shade = cover.createLinearGradient(0, COVER.height, 0, SHADE.top)
  shade.addColorStop(0, `rgba(${SHADE.color}, ${SHADE.strength})`)
  shade.addColorStop(1, `rgba(${SHADE.color}, 0)`)
  cover.fillStyle = shade
  cover.fillRect(0, SHADE.top, COVER.width, COVER.height - SHADE.top)
}

function drawArrow(cover: CanvasRenderingContext2D) {
  const { x, y, width, height, head, line } = ARROW
  // Keeps the round ends inside the arrow's box: the shaft runs from x 564 to 636 at y 583.
  const [end, middle] = [x + width - line, y + height / 2]
  // Drops the outline of the last pane, which would be stroked again with the arrow.
  cover.beginPath()
  cover.moveTo(x + line, middle)
  cover.lineTo(end, middle)
  cover.moveTo(end - head, middle - head)
  cover.lineTo(end, middle)
  cover.lineTo(end - head, middle + head)
  Object.assign(cover, { strokeStyle: TEXT.color, lineWidth: line, lineCap: 'round', lineJoin: 'round' })
  cover.stroke()
}

/**
 * Sets no baseline of its own: `middle` still holds from `writeTexts`, which sets it even when
 * there are no texts.
 */
function writeLabels(cover: CanvasRenderingContext2D) {
  cover.font = LABELS.font
  cover.fillStyle = TEXT.color
  cover.textAlign = 'center'
  for (const [label, x] of Object.entries(LABELS.texts)) cover.fillText(label, x, LABELS.y)
}
