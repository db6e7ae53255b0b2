// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { changeWordArt, fitWordArt, readWordArt } from './wordArtData'
import { ratioToArea } from './wordArtGeometry'

it('a text too long for the picture gets smaller and stands in the middle; a shorter one stays', () => {
  const context = {
    font: '',
    // Each letter is as wide as the font size, read from the start of the font string: HEY at 32
    // measures 96.
    measureText: (text: string) => ({ width: text.length * Number.parseFloat(context.font) }),
  }
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never)
  const area = ratioToArea('3:4')
  const short = readWordArt('', 'HEY')
  expect(fitWordArt(short, area)).toBe(short)

  // 14 letters at 32 measure 448, but the room is 0.92 * 167.25 = 153.87, so the size drops to
  // about 11.
  const long = fitWordArt(changeWordArt(short, { text: 'HAPPY BIRTHDAY' }), area)
  expect(long.width).toBeLessThan(area.width)
  expect(long.width).toBeGreaterThan(area.width * 0.8)
  expect(long.x + long.width / 2).toBeCloseTo(223 / 2)
})

// A number as text and a null size fall back to defaults; an unknown key is dropped.
it('a drawing stored in a wrong shape opens with what can be read of it', () => {
  const stored = { text: 5, fontSize: null, angle: 1, hidden: true }
  const { text, fontSize, angle, ...others } = readWordArt(JSON.stringify(stored), 'HEY')
  expect([text, fontSize, angle]).toEqual(['HEY', 32, 1])
  expect(others).not.toHaveProperty('hidden')
})
