import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { watchSeen } from '#/ui-kit/media/watchSeen'

/** Pigments from the lit to the shaded side; the strokes take what lies between. */
const PIGMENTS = [
  [255, 241, 207],
  [255, 179, 107],
  [240, 113, 154],
]
const STROKES = 70
const STEP_PX = 1.1
const STROKE_STEPS = [50, 170]
const WIDTHS_PX = [0.8, 4.4]
/** Whole strokes that cover the ground in the first moments, a few with each frame: they must not hold up the screen. */
const UNDERPAINTING_STROKES = 570
const STROKES_PER_FRAME = 24
const LONG_STEP = 3
/** The field of the strokes' directions changes this much with each step, so that no place dries. */
const DRIFT = 0.0012

type Stroke = { x: number; y: number; left: number; width: number; color: string }

const between = ([from, to]: number[]) => from + Math.random() * (to - from)

/**
 * Covers a square canvas with brush strokes that follow one slow current. Goes on painting while somebody can see
 * it, until the returned function is called.
 */
export function paintMoon(canvas: HTMLCanvasElement, sizePx: number): () => void {
  const context = canvas.getContext('2d')
  if (!context) return () => {}
  const scale = Math.min(2, window.devicePixelRatio || 1)
  canvas.width = canvas.height = sizePx * scale
  context.scale(scale, scale)
  context.lineCap = 'round'

  paintGround(context, sizePx)

  let tide = Math.random() * 9
  let missing = UNDERPAINTING_STROKES
  const strokes = Array.from({ length: STROKES }, () => startStroke(sizePx, tide))

  function paintStep() {
    tide += DRIFT
    for (const [index, stroke] of strokes.entries()) {
      const direction = currentAt(stroke.x, stroke.y, tide)
      const [x, y] = [stroke.x + Math.cos(direction) * STEP_PX, stroke.y + Math.sin(direction) * STEP_PX]
      draw(stroke, x, y)
      const isDone = --stroke.left <= 0
      strokes[index] = isDone ? startStroke(sizePx, tide) : { ...stroke, x, y }
    }
  }

  function underpaint(count: number) {
    for (; count > 0 && missing > 0; count--, missing--) {
      tide += DRIFT
      drawWhole(startStroke(sizePx, tide))
    }
  }

  function drawWhole({ x, y, left, width, color }: Stroke) {
    if (!context) return
    context.strokeStyle = color
    context.lineWidth = width
    context.beginPath()
    context.moveTo(x, y)
    for (; left > 0; left -= LONG_STEP) {
      const direction = currentAt(x, y, tide)
      x += Math.cos(direction) * STEP_PX * LONG_STEP
      y += Math.sin(direction) * STEP_PX * LONG_STEP
      context.lineTo(x, y)
    }
    // Short steps overlap and so cover what lies below; a long line does when drawn twice.
    context.stroke()
    context.stroke()
  }

  function draw({ x, y, width, color }: Stroke, toX: number, toY: number) {
    if (!context) return
    context.strokeStyle = color
    context.lineWidth = width
    context.beginPath()
    context.moveTo(x, y)
    context.lineTo(toX, toY)
    context.stroke()
  }

  if (wantsLessMotion()) {
    underpaint(missing)
    return () => {}
  }

  let frame = 0
  function paint() {
    underpaint(STROKES_PER_FRAME)
    paintStep()
    frame = requestAnimationFrame(paint)
  }
  const stopWatching = watchSeen(canvas, isSeen => {
    cancelAnimationFrame(frame)
    if (isSeen) paint()
  })
  return () => {
    stopWatching()
    cancelAnimationFrame(frame)
  }
}

/** The strokes' own tones, running from the light to the shade. */
function paintGround(context: CanvasRenderingContext2D, sizePx: number): void {
  const ground = context.createLinearGradient(1.15 * sizePx, 0.3 * sizePx, 0.02 * sizePx, 0.65 * sizePx)
  for (const [index, pigment] of PIGMENTS.entries()) {
    ground.addColorStop(index / (PIGMENTS.length - 1), `rgb(${pigment.join(' ')})`)
  }
  context.fillStyle = ground
  context.fillRect(0, 0, sizePx, sizePx)
}

const currentAt = (x: number, y: number, tide: number) =>
  1.9 * Math.sin(x * 0.0115 + tide) +
  1.7 * Math.cos(y * 0.01 + tide * 0.7) +
  0.8 * Math.sin((x + y) * 0.018 + tide)

function startStroke(sizePx: number, tide: number): Stroke {
  const [x, y] = [between([-10, sizePx + 10]), between([-10, sizePx + 10])]
  // Pale where the light falls, at the upper right, and warmer towards the shade.
  const tone = 0.85 - (0.8 * x) / sizePx + (0.25 * y) / sizePx + 0.2 * Math.sin(y * 0.03 + tide)
  const place = Math.min(0.999, Math.max(0, tone)) * (PIGMENTS.length - 1)
  const [light, dark] = PIGMENTS.slice(Math.floor(place))
  const mixed = light.map((value, channel) => Math.round(value + (dark[channel] - value) * (place % 1)))
  return {
    x,
    y,
    left: Math.round(between(STROKE_STEPS)),
    width: between(WIDTHS_PX),
    color: `rgb(${mixed.join(' ')} / ${between([0.55, 1]).toFixed(2)})`,
  }
}
