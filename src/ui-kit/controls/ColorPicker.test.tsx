// @vitest-environment happy-dom
import { act, useState } from 'react'
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { ColorPicker } from './ColorPicker'

/**
 * Shared by all tests here, so open() clears it before each picker is drawn.
 */
const onChangeEnd = vi.fn()

/**
 * Plays the owner: it stores both the colours on the way and the final one, so the picker gets its
 * own answer back as value.
 */
function Picker({ start }: { start: string }) {
  const [value, setValue] = useState(start)
  const end = (color: string) => {
    onChangeEnd(color)
    setValue(color)
  }
  return <ColorPicker value={value} onChange={setValue} onChangeEnd={end} />
}

async function open(start: string) {
  onChangeEnd.mockClear()
  const { host } = await renderView(<Picker start={start} />)
  // Taken while the mixer is still folded, so the indexes stay those of the first row. The fields
  // are looked up anew at each call because they appear only once the mixer is open.
  const buttons = [...host.querySelectorAll('button')]
  const press = (index: number) => act(() => buttons[index].click())
  const fields = () => [...host.querySelectorAll<HTMLInputElement>('label input')]
  function type(index: number, text: string, key: string) {
    const field = fields()[index]
    act(() => {
      // React overrides value on the element itself to notice changes. The setter of the prototype
      // goes round that, so the input event counts as a real edit.
      Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text)
      field.dispatchEvent(new Event('input', { bubbles: true }))
    })
    // A separate act, so that the typed text is rendered before the key arrives and the handler
    // can see it.
    act(() => void field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true })))
  }
  return { buttons, press, fields, type }
}

/**
 * The twelve presets have indexes 0 to 11, and the button that unfolds the mixer follows them.
 */
const MORE = 12

it('a colour is chosen once, and the chosen one says nothing new', async () => {
  const { buttons, press } = await open('#fff')
  expect(buttons[1].getAttribute('aria-pressed')).toBe('true')
  press(1)
  expect(onChangeEnd).not.toHaveBeenCalled()
  press(4)
  expect(onChangeEnd.mock.calls).toEqual([['#ff5733']])
})

it.each([
  ['rgba(255, 87, 51, 0.50)', 0, 'abc', '#aabbcc80'],
  ['#ff5733', 0, '#102030', '#102030'],
  ['#ff5733', 0, 'red', undefined],
  ['#ff5733', 1, '50', '#ff573380'],
  ['#ff573380', 1, '100', '#ff5733'],
  ['#ff5733', 1, '150', undefined],
])('%s with %i set to %s becomes %s', async (start, field, text, wanted) => {
  const { press, type } = await open(start)
  press(MORE)
  type(field, text, 'Enter')
  expect(onChangeEnd.mock.calls).toEqual(wanted ? [[wanted]] : [])
})

it('what is not readable is shown as nearly black', async () => {
  const { press, fields } = await open('transparent')
  press(MORE)
  expect(fields().map(({ value }) => value)).toEqual(['030303', '100'])
})
