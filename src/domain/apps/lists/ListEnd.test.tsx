// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { ListEnd } from './ListEnd'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })
i18n.init('en-US', english)

test.each([
  { isFailed: true, tries: 1 },
  { isFailed: false, tries: 0 },
])(
  'when the connection is back, a page that failed ($isFailed) is asked for $tries times',
  async ({ isFailed, tries }) => {
    const onRetry = vi.fn()
    const root = createRoot(document.createElement('div'))
    await act(async () =>
      root.render(<ListEnd hasMore isLoading={false} isFailed={isFailed} onRetry={onRetry} />),
    )
    window.dispatchEvent(new Event('online'))
    expect(onRetry).toHaveBeenCalledTimes(tries)
    act(() => root.unmount())
  },
)
