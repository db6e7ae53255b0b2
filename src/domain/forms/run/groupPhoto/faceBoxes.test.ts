/*
 * Checks the face geometry with exact numbers: which faces survive the crop and how they are
 * pulled in, and where the cells and panels beside them go.
 */
import { describe, expect, it } from 'vitest'
import { coverScale, keepFaceBoxes } from './faceBoxes'
import { placeFaceUploaders } from './placeFaceUploaders'

const square = { width: 300, height: 300 }

describe('keepFaceBoxes', () => {
  it('drops faces outside the shown part and moves the others up', () => {
    // The square shows the middle of this picture, from y 500 to 1500: the first face ends at 300
    // and is dropped, the second moves from 600 to 100.
    const portrait = { width: 1000, height: 2000 }
    const faces = [
      [100, 100, 200, 200],
      [100, 600, 200, 200],
    ]
    expect(coverScale(portrait, square)).toBe(0.3)
    expect(keepFaceBoxes(faces, portrait, square)).toEqual([[100, 100, 200, 200]])
  })

  it.each([
    ['left', [-20, 50, 100, 100], [4, 50, 76, 100]],
    ['left before top', [-20, -20, 100, 100], [4, -20, 76, 100]],
    ['right', [250, 50, 100, 100], [250, 50, 46, 100]],
    ['bottom', [50, 250, 100, 100], [50, 250, 100, 46]],
  ])('pulls in a face that sticks out at the %s', (_, face, kept) => {
    // Picture and area are alike, so nothing is cropped and only the pull-in shows: at the left,
    // 100 - 20 - 4 leaves 76.
    expect(keepFaceBoxes([face], square, square)).toEqual([kept])
  })
})

describe('placeFaceUploaders', () => {
  const place = (boxes: number[][], options = {}) =>
    placeFaceUploaders({
      boxes,
      scale: 1,
      origin: { left: 0, top: 0 },
      container: { width: 400, height: 400 },
      ...options,
    })

  it('puts the cell centred under its face', () => {
    expect(place([[100, 100, 60, 60]])).toEqual([{ direction: 'bottom', left: 95, top: 162, offset: 0 }])
  })

  it('looks for another side where there is no room below', () => {
    // Below the face, the cell would start at 392 in a container of 400.
    expect(place([[100, 330, 60, 60]])).toMatchObject([{ direction: 'top', top: 254 }])
  })

  it('keeps cells of neighbours apart', () => {
    const cells = place([
      [100, 100, 60, 60],
      [150, 100, 60, 60],
    ])
    expect(cells).toEqual([
      { direction: 'bottom', left: 95, top: 162, offset: 0 },
      { direction: 'top', left: 145, top: 24, offset: 0 },
    ])
  })

  it('moves the cell of an open panel into view and points back at the face', () => {
    // Centred, the panel would reach from 230 to 430; at 194 it ends at 394, inside the 400. The
    // triangle's 101 leads to 295, where the unmoved cell would start.
    const [cell] = place([[300, 100, 60, 60]], { panelWidth: 200 })
    expect(cell).toMatchObject({ left: 194, triangle: 101 })
  })
})
