// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { useToastStore } from '#/foundation/util/Toast'
import { takePhoto } from './takePhoto'

/** A file as the system's dialog hands it over; its bytes are only counted. */
function choose(type: string, size: number) {
  const file = new File([], 'photo', { type })
  // `checkPictureFile` reads only the type and the size, so an overridden size spares the test
  // from allocating 13 MiB.
  Object.defineProperty(file, 'size', { value: size })
  const open = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(function (
    this: HTMLInputElement,
  ) {
    Object.defineProperty(this, 'files', { value: [file] })
    this.dispatchEvent(new Event('change'))
  })
  const [onPhoto, onRefuse] = [vi.fn(), vi.fn()]
  takePhoto(onPhoto, { onRefuse })
  open.mockRestore()
  return { onPhoto, onRefuse }
}

const MIB = 1024 * 1024

test.each([
  ['image/heic', 1, 'unsupported_format'],
  ['image/jpeg', 13 * MIB, 'file_oversize'],
])('%s of %i bytes is refused with a word', (type, size, problem) => {
  // The toast store outlives a case, and an earlier notice would spoil the count of one.
  useToastStore.setState({ notices: [] })
  const { onPhoto, onRefuse } = choose(type, size)
  expect(onPhoto).not.toHaveBeenCalled()
  expect(onRefuse).toHaveBeenCalledWith(problem)
  expect(useToastStore.getState().notices).toHaveLength(1)
})

// Exactly 10 MiB still passes, since only a larger size is refused, and a file without a type
// skips the format check.
test.each([
  ['image/webp', 10 * MIB],
  ['', 1],
])('"%s" of %i bytes is taken', (type, size) => {
  expect(choose(type, size).onPhoto).toHaveBeenCalledOnce()
})
