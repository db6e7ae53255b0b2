// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { ScreenName, ScreenNamePlace, usePageDescription, usePageTitle } from './ScreenName'

// Two dialogs take turns on top. The later one decides the page title, while the one below still
// keeps its own label up to date.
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
  // The first drawing has no heading at all, so the name has to be picked up from a later change.
  // Text in nested elements counts: "Waiting", ": " and the bold 50 make "Waiting: 50".
  const { host, render, leave } = await renderView(draw(''))
  await render(draw('Waiting'))
  await vi.waitFor(() => expect(document.title).toMatch(/^Waiting: 50 \|/))
  await render(draw('Waiting', true))
  await render(draw('Ready', true))
  // The first dialog in the document is the lower one. Its label must follow the new heading
  // although the title stays with the upper one, whose picture adds its alt text to the name.
  await vi.waitFor(() =>
    expect(host.querySelector('[role=dialog]')?.getAttribute('aria-label')).toBe('Ready: 50'),
  )
  expect(document.title).toMatch(/^Welcome to Lunor \|/)
  // With the upper dialog gone, the title must be right straight after the render, without
  // waiting, and with the changed heading rather than the old one.
  await render(draw('Ready'))
  expect(document.title).toMatch(/^Ready: 50 \|/)
  await leave()
  expect(document.title).toBe('Home')
})

/**
 * Without a title the description is undefined too, so both hooks fall back together and the h1 is
 * left to name the page.
 */
function App({ title }: { title?: string }) {
  usePageTitle(title)
  usePageDescription(title && 'One photo in,\n a felt toy out.')
  return <h1>Felt Toy</h1>
}

const description = () => document.querySelector('meta[name=description]')?.getAttribute('content')

it('lets a screen have a title and a description of its own, while it lies on top', async () => {
  window.defaultTitle = 'Home'
  // Gives the test a description tag to read, and replaces whatever the head held before.
  document.head.innerHTML = '<meta name="description" content="">'
  const draw = (title?: string, above?: string) => (
    <>
      <ScreenNamePlace>
        <App title={title} />
        <ScreenName />
      </ScreenNamePlace>
      <ScreenNamePlace>
        {above && (
          <div role="dialog">
            <h2>{above}</h2>
            <ScreenName />
          </div>
        )}
      </ScreenNamePlace>
    </>
  )
  // The screen's own title is used exactly as given, without the suffix that headings get. The
  // line break in the description comes out as a single space.
  const { render, leave } = await renderView(draw('You, in felt | Lunor'))
  expect(document.title).toBe('You, in felt | Lunor')
  expect(description()).toBe('One photo in, a felt toy out.')
  await render(draw('You, in felt | Lunor', 'Log in'))
  expect(document.title).toMatch(/^Log in \|/)
  // Drops the dialog and the own title at once: the name now comes from the h1, and the own
  // description must not linger.
  await render(draw())
  expect(document.title).toMatch(/^Felt Toy \|/)
  expect(description()).not.toMatch(/felt/)
  await leave()
  expect(document.title).toBe('Home')
})
