/*
 * Covers the page with a glass that turns pointer positions into pixels of a canvas. Moving stores
 * the place, which mounts the loupe, and an effect then draws the enlarged pixels into it. A press
 * finds its pixel anew, reads its colour and ends the picking through onEnd, with no colour if
 * there is no pixel to take. It is up to the owner to take the glass away.
 */
import { type MouseEvent, useEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Eyedropper.module.css'

/**
 * The canvas has its own pixel count, which may differ from the size of the box it fills on the
 * screen.
 */
export interface PickedSurface {
  canvas: HTMLCanvasElement
  /** Where it is on the screen. */
  box: DOMRect
}

interface EyedropperProps {
  surface: PickedSurface
  /** Without a colour nothing was taken. */
  onEnd: (hex?: string) => void
}

/** So many pixels each way, the chosen one in the middle. */
const SPAN = 9
/**
 * Screen pixels for each enlarged one, so the loupe is 9 × 10 = 90 wide and high.
 */
const CELL_PX = 10

type Pixel = { x: number; y: number }

/** Shows the pixels under the pointer, and takes the one that is pressed. */
export function Eyedropper({ surface, onEnd }: EyedropperProps) {
  const { canvas, box } = surface
  const loupeRef = useRef<HTMLCanvasElement>(null)
  // Undefined while the pointer has no pixel below it; the loupe is then not drawn.
  const [place, setPlace] = useState<{ left: number; top: number; pixel: Pixel }>()

  function find({ clientX, clientY }: MouseEvent): Pixel | undefined {
    // Shares of the box from 0 up to, but not including, 1. That keeps the rounded index below the
    // canvas size.
    const [x, y] = [(clientX - box.left) / box.width, (clientY - box.top) / box.height]
    if (x < 0 || y < 0 || x >= 1 || y >= 1) return undefined
    // What lies over the picture hides its colours.
    const [, below] = document.elementsFromPoint(clientX, clientY)
    // The list begins with the topmost element, here the glass, so the second one is what lies
    // beneath it. A dialog or its parts give no pixel.
    if (below?.closest('[role="dialog"] [data-rac], [data-rac][role="dialog"]')) return undefined
    // With a box 200 wide over a canvas of 400, a pointer 50 from the left edge is at 0.25 and
    // gives pixel 100.
    return { x: Math.floor(x * canvas.width), y: Math.floor(y * canvas.height) }
  }

  function move(event: MouseEvent): void {
    const pixel = find(event)
    setPlace(pixel && { left: event.clientX, top: event.clientY, pixel })
  }

  // Must be an effect: the loupe's canvas exists only after the render in which place is set.
  useEffect(() => {
    const loupe = loupeRef.current?.getContext('2d')
    if (loupe && place) magnify(canvas, place.pixel, loupe)
  }, [canvas, place])

  return createPortal(
    // biome-ignore lint/a11y/useKeyWithClickEvents lint/a11y/noStaticElementInteractions: only a pointer can show a colour; the fields take it by keys.
    <div
      data-react-aria-top-layer="true"
      className={styles.glass}
      data-is-over={Boolean(place)}
      onPointerMove={move}
      onClick={event => {
        // Doesn't rely on place, since a press may come without a move before it.
        const pixel = find(event)
        onEnd(pixel && readHex(canvas, pixel))
      }}
    >
      {place && (
        <div
          className={styles.loupe}
          style={{ transform: `translate(${place.left}px, ${place.top}px)` }}
          data-testid="loupe"
        >
          <SvgIcon icon="base-eyedropper" size={24} />
          <canvas ref={loupeRef} width={SPAN * CELL_PX} height={SPAN * CELL_PX} />
        </div>
      )}
    </div>,
    document.body,
  )
}

function magnify(source: HTMLCanvasElement, { x, y }: Pixel, loupe: CanvasRenderingContext2D): void {
  const side = SPAN * CELL_PX
  // Four pixels on each side of the chosen one.
  const half = (SPAN - 1) / 2
  // Near the picture's edge part of the source is missing and nothing is drawn there, so the last
  // drawing would show through.
  loupe.clearRect(0, 0, side, side)
  // Keeps the pixels as sharp squares instead of blending them.
  loupe.imageSmoothingEnabled = false
  loupe.drawImage(source, x - half, y - half, SPAN, SPAN, 0, 0, side, side)
  loupe.strokeStyle = 'rgba(0, 0, 0, 0.03)'
  for (let line = CELL_PX; line < side; line += CELL_PX) {
    // Of this rectangle only the left edge falls inside the loupe, which makes one vertical line;
    // the next call does the same for a horizontal one.
    loupe.strokeRect(line, -1, side, side + 2)
    loupe.strokeRect(-1, line, side + 2, side)
  }
  loupe.strokeStyle = '#000'
  // Frames the middle cell, from 40 to 50 each way, which is the pixel that a press takes.
  loupe.strokeRect(half * CELL_PX, half * CELL_PX, CELL_PX, CELL_PX)
}

function readHex(canvas: HTMLCanvasElement, { x, y }: Pixel): string {
  const pixel = canvas.getContext('2d')?.getImageData(x, y, 1, 1).data ?? []
  // Two digits for each of red, green, blue and alpha. Full alpha is dropped: 255, 87, 51, 255
  // gives #ff5733, and with alpha 128 it is #ff573380.
  const digits = Array.from(pixel, value => value.toString(16).padStart(2, '0'))
  return `#${digits.slice(0, digits[3] === 'ff' ? 3 : 4).join('')}`
}
