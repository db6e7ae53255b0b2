// @vitest-environment happy-dom
import { act, useState } from 'react'
import { beforeEach, expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { OtpInput } from './OtpInput'

const onComplete = vi.fn()
/**
 * Filled by `show`. The cells are keyed by index, so these elements stay the same ones while the
 * value changes.
 */
let cells: HTMLInputElement[]

/**
 * Holds the value in state, because `OtpInput` draws only what it is given and typed digits would
 * vanish otherwise.
 */
function Code({ start }: { start: string }) {
  const [value, setValue] = useState(start)
  return <OtpInput length={6} value={value} onChange={setValue} onComplete={onComplete} />
}

async function show(start: string) {
  const { host } = await renderView(<Code start={start} />)
  cells = [...host.querySelectorAll('input')]
}

const shownCode = () => cells.map(cell => cell.value).join('')

/**
 * React remembers a value set through the element itself and would then skip the event as no
 * change. The setter of the prototype goes round that memory.
 */
function type(index: number, text: string) {
  const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set
  act(() => {
    cells[index].focus()
    setValue?.call(cells[index], text)
    cells[index].dispatchEvent(new Event('input', { bubbles: true }))
  })
}

function paste(index: number, text: string) {
  const event = Object.assign(new Event('paste', { bubbles: true, cancelable: true }), {
    clipboardData: { getData: () => text },
  })
  act(() => void cells[index].dispatchEvent(event))
}

// Fake timers hold back the `setTimeout` in which `OtpInput` reports a full code and leaves the
// cell.
beforeEach(() => {
  vi.useFakeTimers()
  onComplete.mockClear()
})

it('takes a pasted code with anything between its digits', async () => {
  await show('')
  paste(0, '12-34 56')
  expect(shownCode()).toBe('123456')
  expect(onComplete).not.toHaveBeenCalled()
  vi.runAllTimers()
  expect(onComplete).toHaveBeenCalledTimes(1)
  expect(document.activeElement).not.toBe(cells[5])
})

// In the second case cell 1 of `1234` is emptied: `1` + nothing + `34` gives `134`, and the focus
// stays. In the third, four digits from cell 0 on put the focus on cell 4.
it.each([
  { what: 'fills the first free cell', start: '12', index: 4, text: '3', code: '123', focused: 5 },
  { what: 'closes the gap of a removed digit', start: '1234', index: 1, text: '', code: '134', focused: 1 },
  {
    what: 'spreads a run that the keyboard fills in',
    start: '',
    index: 0,
    text: '4711',
    code: '4711',
    focused: 4,
  },
  { what: 'ignores letters', start: '12', index: 2, text: 'x', code: '12', focused: 2 },
])('$what', async ({ start, index, text, code, focused }) => {
  await show(start)
  type(index, text)
  expect(shownCode()).toBe(code)
  expect(document.activeElement).toBe(cells[focused])
})
