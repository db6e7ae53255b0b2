/*
 * Checks `writeText` on real pixels: lines are rendered with sharp, trimmed to their ink and
 * measured.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { Pen } from '../kit/Pen'
import { writeText } from './writeText'

/** The box in which there is ink. */
async function measure(text: string, most?: number) {
  const pen = new Pen(1, 400, 100)
  writeText(pen, text, '#000000', { x: 200, y: 70, size: 60, most, typeface: 'staatliches' })
  const { info } = await sharp(pen.svg('all', 400, 100))
    .trim({ background: '#00000000' })
    .png()
    .toBuffer({ resolveWithObject: true })
  // sharp gives the trimmed left edge as a negative offset, so the sign is turned.
  return { left: -(info.trimOffsetLeft ?? 0), width: info.width, height: info.height }
}

test('a line stands around its middle, and gets smaller when it would be too long', async () => {
  const [free, fitted, accents] = await Promise.all([measure('LIMON'), measure('LIMON', 80), measure('ÉÑ')])
  // Centring goes by the letters' widths including their side room, so the ink may stand slightly
  // off 200.
  expect(Math.abs(free.left + free.width / 2 - 200)).toBeLessThan(4)
  expect(free.width).toBeGreaterThan(100)
  expect(fitted.width).toBeLessThan(81)
  expect(accents.height).toBeGreaterThan(free.height)
})
