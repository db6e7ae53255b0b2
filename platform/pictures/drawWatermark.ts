import type { OverlayOptions } from 'sharp'

const MARK_WIDTH = 132
const MARK_HEIGHT = 38
// The size parameter of an address is a share of the picture's width, in thousandths.
const SCALE_UNIT = 1000

// Lettering as paths: text would be drawn with whatever fonts the machine has.
const LETTERS =
  'M4 5V25A9.4 9.4 0 0 0 13.4 34.4H15M25 16V25.2A9.2 9.2 0 0 0 43.4 25.2V16M43.4 25V34.4M55 34.4V16M55 25.2A9.2 9.2 0 0 1 73.4 25.2V34.4M117 34.4V16M117 26A10 10 0 0 1 127.6 16'

/** The brand's mark for the lower edge of a picture, `offset` pixels above it. */
export async function drawWatermark(
  picture: { width: number; height: number },
  offset: number,
  scale: number,
): Promise<OverlayOptions> {
  const width = Math.max(24, Math.round((picture.width * Math.min(scale, SCALE_UNIT)) / SCALE_UNIT))
  const height = Math.round((width * MARK_HEIGHT) / MARK_WIDTH)
  const top = Math.max(0, Math.round(picture.height - height - Math.max(0, offset)))
  const lines = `<path d="${LETTERS}"/><circle cx="95" cy="25.2" r="9"/>`
  const stroke = 'fill="none" stroke-linecap="round" stroke-linejoin="round"'
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${MARK_WIDTH} ${MARK_HEIGHT}">
    <g ${stroke} stroke="#000" stroke-opacity=".25" stroke-width="9">${lines}</g>
    <g ${stroke} stroke="#fff" stroke-opacity=".9" stroke-width="6">${lines}</g>
  </svg>`
  return { input: Buffer.from(svg), top, left: Math.round((picture.width - width) / 2) }
}
