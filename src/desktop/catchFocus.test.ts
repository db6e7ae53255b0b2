// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { passEscapeOn } from './catchFocus'

it('gives Escape to what lies on top while nothing has the focus', () => {
  document.body.innerHTML = `<main data-popup-panel></main>
    <div inert><div data-popup-panel></div></div>
    <div data-popup-panel><button></button></div>
    <section data-rac role="dialog" id="top"></section>
    <div data-exiting><div data-popup-panel></div></div>`
  // Every element counts as visible here, so only `inert` and `data-exiting` can rule a panel out.
  HTMLElement.prototype.checkVisibility = () => true
  const heard = vi.fn()
  // Only the section has an id, so a key handed to another panel would be recorded as an empty
  // string.
  for (const panel of document.querySelectorAll('main, div, section'))
    panel.addEventListener('keydown', () => heard(panel.id))
  const press = (target: Element, key: string) =>
    target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  const stop = passEscapeOn()
  press(document.body, 'Escape')
  press(document.body, 'a')
  expect(heard.mock.calls).toEqual([['top']])
  // From a focused button the key bubbles to its own panel, adding one call and none for `top`.
  press(document.querySelector('button') as Element, 'Escape')
  expect(heard).toHaveBeenCalledTimes(2)
  stop()
})
