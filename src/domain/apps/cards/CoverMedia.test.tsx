// @vitest-environment happy-dom
import { Suspense, use } from 'react'
import { expect, test, vi } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { CoverMedia } from './CoverMedia'

/**
 * Never settles, so a Curtain that is down suspends until it is drawn up again.
 */
const NEVER = new Promise<void>(() => {})

function Curtain({ isDown }: { isDown: boolean }) {
  if (isDown) use(NEVER)
  return null
}

test('a picture on its way is let go while its screen is covered, and comes when the screen is back', async () => {
  // Makes the picture count as still loading, whatever the test's DOM would say.
  vi.spyOn(HTMLImageElement.prototype, 'complete', 'get').mockReturnValue(false)
  const draw = (isCovered: boolean) => (
    <Suspense fallback={null}>
      <CoverMedia src="/a.png" />
      <Curtain isDown={isCovered} />
    </Suspense>
  )
  const { host, render } = await renderView(draw(false))
  const source = () => host.querySelector('img')?.getAttribute('src')
  expect(source()).toBe('/a.png')
  await render(draw(true))
  // Null rather than undefined: the img stays in the document while suspended, and only its src is
  // gone.
  expect(source()).toBeNull()
  await render(draw(false))
  expect(source()).toMatch(/\/a\.png$/)
})
