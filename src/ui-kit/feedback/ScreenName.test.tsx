// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { ScreenName } from './ScreenName'

it('names the page after what lies on top, also when its heading comes late or changes below', async () => {
  window.defaultTitle = 'Home'
  const draw = (waiting: string, isShared = false) => (
    <>
      <div role="dialog">
        <ScreenName />
        {waiting && (
          <h2>
            {waiting}: <b>50</b>
          </h2>
        )}
      </div>
      {isShared && (
        <div role="dialog">
          <h2>
            Welcome to <img alt="Lunor" />
          </h2>
          <ScreenName />
        </div>
      )}
    </>
  )
  const { host, render, leave } = await renderView(draw(''))
  await render(draw('Waiting'))
  await vi.waitFor(() => expect(document.title).toMatch(/^Waiting: 50 \|/))
  await render(draw('Waiting', true))
  await render(draw('Ready', true))
  await vi.waitFor(() =>
    expect(host.querySelector('[role=dialog]')?.getAttribute('aria-label')).toBe('Ready: 50'),
  )
  expect(document.title).toMatch(/^Welcome to Lunor \|/)
  await render(draw('Ready'))
  expect(document.title).toMatch(/^Ready: 50 \|/)
  await leave()
  expect(document.title).toBe('Home')
})
