// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../translations/en-US.json'
import { ResultVideo } from './ResultVideo'

// Sets the constant to the value it has in browsers, so the test does not depend on happy-dom
// defining it.
Object.assign(HTMLMediaElement, { HAVE_CURRENT_DATA: 2 })
i18n.init('en-US', english)

test('a film that cannot be loaded is tried again by itself, then says so and can be asked for', async () => {
  // Comes before rendering, so that timers started by the component are fake from the outset.
  vi.useFakeTimers()
  const { host } = await renderView(<ResultVideo src="/a.mp4" poster="" isPlaying={false} />)
  const film = () => host.querySelector('video')
  // Each round fails the film and lets four seconds pass, until no video is left. The limit of
  // five rounds ends the test if the retries never stop.
  for (let tries = 0; film(); tries++) {
    expect(tries).toBeLessThan(5)
    await act(async () => void film()?.dispatchEvent(new Event('error')))
    await act(async () => void (await vi.advanceTimersByTimeAsync(4000)))
  }
  expect(host.textContent).toContain(english.Module_Loading_Failed_Toast)
  await act(async () => host.querySelector('button')?.click())
  expect(film()).not.toBeNull()
})
