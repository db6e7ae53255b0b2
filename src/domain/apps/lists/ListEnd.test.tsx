// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import { ListEnd } from './ListEnd'

i18n.init('en-US', english)

test.each([
  { isFailed: true, tries: 1 },
  { isFailed: false, tries: 0 },
])(
  'when the connection is back, a page that failed ($isFailed) is asked for $tries times',
  async ({ isFailed, tries }) => {
    const onRetry = vi.fn()
    // `hasMore` and `isLoading` are the same in both cases, so `isFailed` alone decides: either
    // `FailureLine` is there with `onRetry`, or an empty place that has nothing to call.
    await renderView(<ListEnd hasMore isLoading={false} isFailed={isFailed} onRetry={onRetry} />)
    window.dispatchEvent(new Event('online'))
    expect(onRetry).toHaveBeenCalledTimes(tries)
  },
)
