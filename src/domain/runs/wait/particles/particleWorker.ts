import { createParticles } from './createParticles'

/** What the page says: a new view, whether one can be seen, or that it is gone. */
export type ParticleOrder =
  | { id: number; canvas: OffscreenCanvas; sidePx: number }
  | { id: number; isSeen: boolean }
  | { id: number; isGone: true }

/** All views show the same particles: they are moved once. */
let drawNext: ReturnType<typeof createParticles>
let field: OffscreenCanvas | undefined
const views = new Map<number, { picture: OffscreenCanvasRenderingContext2D; isSeen: boolean }>()
let isDrawing = false

function draw(now: number) {
  const seen = [...views.values()].filter(({ isSeen }) => isSeen)
  isDrawing = Boolean(field && drawNext && seen.length > 0)
  if (!isDrawing || !field) return
  requestAnimationFrame(draw)
  drawNext?.(now)
  for (const { picture } of seen) {
    picture.clearRect(0, 0, picture.canvas.width, picture.canvas.height)
    picture.drawImage(field, 0, 0, picture.canvas.width, picture.canvas.height)
  }
}

function addView(id: number, canvas: OffscreenCanvas, sidePx: number) {
  if (!field) {
    field = new OffscreenCanvas(canvas.width, canvas.height)
    drawNext = createParticles(field, sidePx)
  }
  const picture = canvas.getContext('2d')
  if (!drawNext || !picture) return
  views.set(id, { picture, isSeen: false })
  // The view may show them from now on.
  postMessage(id)
}

self.onmessage = ({ data }: MessageEvent<ParticleOrder>) => {
  if ('canvas' in data) addView(data.id, data.canvas, data.sidePx)
  else if ('isGone' in data) views.delete(data.id)
  else {
    const view = views.get(data.id)
    if (view) view.isSeen = data.isSeen
  }
  if (isDrawing) return
  isDrawing = true
  requestAnimationFrame(draw)
}
