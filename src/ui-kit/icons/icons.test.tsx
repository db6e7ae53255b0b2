// @vitest-environment happy-dom
import { readdirSync } from 'node:fs'
import { act } from 'react'
import { expect, it } from 'vitest'
import { renderView } from '#/foundation/renderView.fixture'
import { loadIcons } from './iconMarkup'
import { ICON_NAMES } from './iconNames'
import { paintIcon } from './paintIcon'
import { SvgIcon } from './SvgIcon'

/** Outside a build every drawing is a file of its own. */
const LOADING_MS = 20_000

const GRADIENT =
  '<svg><linearGradient id="g"/><path fill="url(#g)"/><use href="#g"/><path fill="currentColor" stroke="white"/></svg>'

// Sorted lists are compared whole, so a name without a drawing fails as much as a drawing without
// a name. The path is relative to the directory that the tests run from.
it('names every drawing', () => {
  const files = readdirSync('src/ui-kit/icons/svg').map(file => file.replace('.svg', ''))
  expect([...ICON_NAMES].sort()).toEqual(files.sort())
})

it('keeps the gradients of two copies apart and leaves links alone', () => {
  // Only `url(#g)` follows the renamed id; the `href` keeps `#g`.
  expect(paintIcon(GRADIENT, { idSuffix: 'a' })).toContain(
    'id="g_a"/><path fill="url(#g_a)"/><use href="#g"/>',
  )
})

it('recolours only what follows the text colour, and lets no colour break out of its attribute', () => {
  const painted = paintIcon(GRADIENT, { idSuffix: 'a', fillColor: 'red', strokeColor: '"><b>' })
  expect(painted).toContain('fill="red" stroke="&quot;><b>"')
})

it(
  'draws an icon that the first screen does without as soon as it has come',
  async () => {
    // This icon is not among the eagerly bundled ones, so its first render has no markup.
    const { host } = await renderView(<SvgIcon icon="shape-star" />)
    expect(host.querySelector('svg')).toBeNull()
    // Mounting has already begun the load; this call gets the same promise, and `act` applies the
    // redraw that follows.
    await act(loadIcons)
    expect(host.querySelector('svg')).toBeTruthy()
  },
  LOADING_MS,
)
