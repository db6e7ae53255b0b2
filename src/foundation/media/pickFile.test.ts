// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { pickFile } from './pickFile'

it('opens one dialog for a double tap, and another one after that', () => {
  const dialogs: HTMLInputElement[] = []
  // Keeps each input instead of opening a dialog, so that the test can send it events.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    dialogs.push(this)
  })
  const pick = () => pickFile('image/png', () => {})
  pick()
  pick()
  expect(dialogs).toHaveLength(1)

  // Cancelling lifts the 500 ms lock at once, so no waiting is needed.
  dialogs[0].dispatchEvent(new Event('cancel'))
  pick()
  expect(dialogs).toHaveLength(2)
})
