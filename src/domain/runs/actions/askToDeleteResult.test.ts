// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/navigation/popupStack'
import '#/phone/wire'
import { askToDeleteResult } from '#/domain/runs/actions/askToDeleteResult'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'

// Vitest lifts this above the imports, so the code under test already gets the fake. It calls
// `onOk` at once, as if the user had agreed, and no dialog has to be found or clicked.
vi.mock('#/ui-kit/feedback/showDeleteConfirm', () => ({
  showDeleteConfirm: ({ onOk }: { onOk: () => void }) => onOk(),
}))

const { AppResult, TaskView, AppDetailPage } = PopupId

// Stacks are listed from the bottom up. In the second case both screens show results, and only the
// upper one, `TaskView`, may go.
test.each([
  ['the waiting screen', [AppDetailPage, AppResult], [AppDetailPage]],
  ['the row of all tasks over it', [AppResult, TaskView], [AppResult]],
])('deleting the last result closes %s', async (_, open, left) => {
  const stack = open.map(id => ({ id, key: `${id}`, url: '/', visible: true, props: {}, freeze: false }))
  usePopupStackStore.setState({ stack })
  // `deleteTasks` resolving to undefined counts as success; any other value would end in an error
  // toast with the screens still open.
  useTaskStore.setState({ currentTaskId: '', deleteTasks: async () => undefined })
  askToDeleteResult({ isVideo: false, task: { id: '1' } })
  // The deletion goes on after `askToDeleteResult` has returned, so the stack is polled until it
  // fits.
  await vi.waitFor(() => expect(usePopupStackStore.getState().stack.map(({ id }) => id)).toEqual(left))
})
