// @vitest-environment happy-dom
import { act, useState } from 'react'
import { expect, test } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { DayRange, type Range } from './DayRange'

/**
 * Keeps the range as a parent would, since DayRange only reports a choice and shows what it is
 * given.
 */
function Field() {
  const [range, setRange] = useState<Range>({ start: '2026-02-10', end: '2026-03-01' })
  return <DayRange value={range} onChange={setRange} />
}

test('two days make a range, whichever is chosen first, also by keys and across months', async () => {
  const { host } = await renderView(<Field />)
  const field = host.querySelector('button') as HTMLButtonElement
  // Searches the whole document, so it doesn't matter where the popover puts its calendar.
  const day = () => document.querySelector<HTMLElement>('[aria-pressed][tabindex="0"]')
  const press = (key: string) =>
    act(() => void day()?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true })))
  const choose = () => act(() => day()?.click())

  await act(async () => field.click())
  // The calendar opens on the end, 1 March, and one day back is 28 February. The old range was
  // complete, so this choice starts a new one.
  press('ArrowLeft')
  choose()
  expect(field.textContent).toContain('2026-02-28')
  expect(field.textContent).not.toContain('2026-03-01')
  press('ArrowUp')
  choose()
  expect(field.textContent).toMatch(/2026-02-21.*2026-02-28/)
})
