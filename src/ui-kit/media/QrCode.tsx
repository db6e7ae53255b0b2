/*
 * Turns a text into one SVG path with a unit square for each dark module. The view box is measured
 * in modules, so the drawing scales with its element.
 */
import qrcode from 'qrcode-generator'
import { LogCategory, logger } from '#/foundation/log/logger'

/** Chooses the size of the code by the length of the text. */
const ANY_SIZE = 0

function drawModules(text: string) {
  // Text too long for a code makes the library throw; an empty path in a box of 1 by 1 then keeps
  // the render going.
  try {
    const code = qrcode(ANY_SIZE, 'L')
    code.addData(text)
    code.make()
    const size = code.getModuleCount()
    // Places run row by row: with size 21, place 43 is x 1, y 2. The library asks for the row
    // first, hence y before x below.
    const places = Array.from({ length: size * size }, (_, place) => [place % size, Math.floor(place / size)])
    const dark = places.filter(([x, y]) => code.isDark(y, x))
    return { size, path: dark.map(([x, y]) => `M${x} ${y}h1v1h-1z`).join('') }
  } catch (error) {
    logger.error(LogCategory.UTIL, 'a QR code cannot be drawn', error)
    return { size: 1, path: '' }
  }
}

export function QrCode({ text, className }: { text: string; className?: string }) {
  const { size, path } = drawModules(text)
  return (
    <svg className={className} viewBox={`0 0 ${size} ${size}`} shapeRendering="crispEdges" aria-hidden="true">
      <path d={path} fill="currentColor" />
    </svg>
  )
}
