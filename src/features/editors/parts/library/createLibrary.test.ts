// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createLibrary } from './createLibrary'

type Answer = { list: { id: string }[]; page: { lastValue: string; hasMore: boolean; pageSize: number } }

/** A library whose answers come when the test says so. */
function openLibrary() {
  // Fake timers let a test step over the search pause without waiting for it.
  vi.useFakeTimers()
  const asked: { question: string; answer: (...ids: string[]) => Promise<void> }[] = []
  const library = createLibrary<{ id: string }>({
    filters: {},
    request: ({ keyword, labelId, lastValue }) =>
      new Promise(resolve => {
        // Each request stays pending until its answer is called, so a test can settle them in any
        // order.
        asked.push({
          question: [keyword, labelId, lastValue].join('|'),
          async answer(...ids) {
            // The last id becomes the next cursor: after answer('a') the following page is asked
            // for with "a".
            const page = { lastValue: ids.at(-1) ?? '', hasMore: true, pageSize: ids.length }
            const data: Answer = { list: ids.map(id => ({ id })), page }
            resolve({ code: 0, msg: '', msg_cn: '', key: null, data })
            // Advancing by zero lets the settled promises run on, so the list is written before
            // the test looks at it.
            await vi.advanceTimersByTimeAsync(0)
          },
        })
      }),
  })
  const shown = () => library.getState().list.items.map(({ id }) => id)
  return { library, asked, shown }
}

test('the list belongs to the last question, whatever answers late', async () => {
  const { library, asked, shown } = openLibrary()
  library.openTab('21')
  library.openTab('22')
  await asked[1].answer('b')
  // The reply for tab 21 arrives after the one for 22 and must not replace it.
  await asked[0].answer('a')
  expect(shown()).toEqual(['b'])
})

test('words are asked for once the user pauses, and a page in between belongs to the words before', async () => {
  const { library, asked, shown } = openLibrary()
  library.openTab('21')
  await asked[0].answer('a')
  library.search('fo')
  library.search('fox')
  // This falls within the 400 ms pause, so it still carries the empty keyword and the cursor "a".
  library.loadMore()
  await asked[1].answer('b')
  expect(shown()).toEqual(['a', 'b'])
  await vi.advanceTimersByTimeAsync(400)
  // Trimmed, this equals "fox", so no fourth request follows.
  library.search('fox ')
  await vi.advanceTimersByTimeAsync(400)
  expect(asked.map(({ question }) => question)).toEqual(['|21|', '|21|a', 'fox|21|'])
})
