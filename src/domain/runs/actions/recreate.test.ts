// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { hasCredits } from '#/account/hasCredits'
import { useUserStore } from '#/account/useUserStore'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { readResult } from '#/domain/runs/model/readResult'
import { SourceType } from '#/domain/runs/model/taskTypes'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { pickFile } from '#/foundation/media/pickFile'
import { wait } from '#/foundation/util/wait'
import '#/phone/wire'
import { recreate } from './recreate'

// Spreading the loaded module keeps its other exports real, so code that imports those still
// works.
vi.mock('#/account/hasCredits', async load => ({ ...(await load<object>()), hasCredits: vi.fn() }))
vi.mock('#/foundation/media/pickFile', () => ({ pickFile: vi.fn() }))
vi.mock('#/domain/plans/purchasePopupDispatcher', async load => ({
  ...(await load<object>()),
  openPurchasePopup: vi.fn(),
}))

// The first row needs typeName in its param to find the tool. The second passes with an empty
// param, because the background popup already names its tool.
test.each([
  ['a coloured photo', SourceType.RECOLOR, { typeName: 'RECOLOR' }],
  ['a new background', SourceType.BACKGROUND, {}],
])('%s is made again from another photo, once there are credits for it', async (_, sourceType, param) => {
  // Whatever starts in the same moment is one press.
  await wait(0)
  useUserStore.setState({ getIsLogin: () => true })
  const image = readResult({
    id: 'i',
    image: 'r.png',
    sourceType,
    param: JSON.stringify(param),
  } as ResultImage)
  // Forgets the calls of the row before; otherwise toHaveBeenCalledOnce would count two in the
  // second row.
  vi.clearAllMocks()
  vi.mocked(hasCredits).mockReturnValue(false)
  recreate(image)
  expect(openPurchasePopup).toHaveBeenCalledOnce()
  expect(pickFile).not.toHaveBeenCalled()
  // Only the answer about credits changes between the two presses, so the one call of pickFile
  // must come from this second one.
  vi.mocked(hasCredits).mockReturnValue(true)
  recreate(image)
  expect(pickFile).toHaveBeenCalledOnce()
})
