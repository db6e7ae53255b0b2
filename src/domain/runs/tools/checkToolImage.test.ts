/*
 * Pins down which refusal code a picture gets for its pixels or its bytes, or that it gets none.
 */
import { expect, test } from 'vitest'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { checkImageFileSize, checkImageResolution } from './checkToolImage'

// For ClearPic a longer side of 2048 still passes and 2049 does not; AiBackground takes even
// 90,000.
test.each([
  [StudioTool.ClearPic, 20, 400, 20204],
  [StudioTool.ClearPic, 400, 2049, 20203],
  [StudioTool.ClearPic, 32, 2048, undefined],
  [StudioTool.AiBackground, 1, 90_000, undefined],
])('%s takes a picture of %d by %d pixels, or says why not', (tool, width, height, code) => {
  expect(checkImageResolution({ width, height }, tool)?.code).toBe(code)
})

test('a file that is too heavy for a tool is refused before it is sent', () => {
  // One byte more than 10 MiB.
  const file = new File([new Uint8Array(10 * 1024 * 1024 + 1)], 'a.png')
  expect(checkImageFileSize(file, StudioTool.OldPicColor)?.code).toBe(20201)
  expect(checkImageFileSize(file, StudioTool.CutOutPro)).toBeUndefined()
})
