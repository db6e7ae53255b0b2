// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { useToastStore } from '#/foundation/util/Toast'
import { currentUser } from './currentUser'
import { optimistic } from './optimistic'

/**
 * Drives `optimistic` against posts in a plain object, which serve as the screen, and a server
 * whose replies the tests give by hand. Each request adds its value to `sent` and its resolver to
 * `answers`, so the same index in both means the same request. The last test uses fake timers and
 * a `send` that can fail, to get past the pause before a request is repeated.
 */
const reply = (code: number) => ({ code, msg: 'No more likes today', msg_cn: '', key: null, data: null })

let posts: Record<string, { isLiked: boolean; likes: number }>
const answers: ((code: number) => void)[] = []
const sent: boolean[] = []

function like(id: string, to: boolean) {
  return optimistic({
    key: `like-${id}`,
    from: posts[id].isLiked,
    to,
    show: isLiked => {
      const { isLiked: wasLiked, likes } = posts[id]
      // The total moves by the difference, so showing the same value twice is harmless: 1 + 1 - 0
      // gives 2, and again 2 + 1 - 1 gives 2.
      posts[id] = { isLiked, likes: likes + Number(isLiked) - Number(wasLiked) }
    },
    send: value => {
      sent.push(value)
      return new Promise(resolve => {
        answers.push(code => resolve(reply(code)))
      })
    },
  })
}

beforeEach(() => {
  posts = { a: { isLiked: false, likes: 1 }, b: { isLiked: false, likes: 1 } }
  answers.length = 0
  sent.length = 0
  useToastStore.setState({ notices: [] })
})

test('a change shows at once, and a refusal takes back that one alone', async () => {
  const [first, second] = [like('a', true), like('b', true)]
  expect(posts).toEqual({ a: { isLiked: true, likes: 2 }, b: { isLiked: true, likes: 2 } })
  answers[0](5)
  answers[1](0)
  await expect(Promise.all([first, second])).resolves.toEqual([false, true])
  expect(posts).toEqual({ a: { isLiked: false, likes: 1 }, b: { isLiked: true, likes: 2 } })
  expect(useToastStore.getState().notices.map(({ content }) => content)).toEqual(['No more likes today'])
})

test('a change of mind is sent after the request before it', async () => {
  const first = like('a', true)
  like('a', false)
  expect(posts.a).toEqual({ isLiked: false, likes: 1 })
  // The second wish joins the run in progress and changes what it wants. It goes out when the
  // first request has ended, so `answers[1]` doesn't exist before the wait below.
  expect(sent).toEqual([true])
  answers[0](0)
  await vi.waitFor(() => expect(sent).toEqual([true, false]))
  answers[1](0)
  await expect(first).resolves.toBe(true)
  expect(posts.a).toEqual({ isLiked: false, likes: 1 })
})

test('a refusal of what is no longer wanted is not worth a word', async () => {
  const first = like('a', true)
  like('a', false)
  answers[0](5)
  // The refused like would have gone back to false, which is what the user wants by now. So the
  // run ends as a success, with no second request and no toast.
  await expect(first).resolves.toBe(true)
  expect(posts.a).toEqual({ isLiked: false, likes: 1 })
  expect(useToastStore.getState().notices).toEqual([])
})

test('the next user does not wait for the request of the one before', async () => {
  const first = like('a', true)
  currentUser.id = 'ben'
  posts.a = { isLiked: false, likes: 1 }
  const second = like('a', true)
  // The user's id is part of the key under which a run is found, so ben's like starts a run of its
  // own instead of joining the one in progress.
  expect(sent).toEqual([true, true])
  answers[0](0)
  answers[1](0)
  // The first gets false although its request was accepted, because the user is another one by the
  // time the reply is there.
  await expect(Promise.all([first, second])).resolves.toEqual([false, true])
  currentUser.id = ''
})

test('what gets no answer is sent once more, as it is wanted by then', async () => {
  vi.useFakeTimers()
  const server = { isLiked: false }
  const losses: unknown[] = [undefined]
  const change = (to: boolean) =>
    optimistic({
      key: 'lossy',
      from: false,
      to,
      show: isLiked => {
        posts.a.isLiked = isLiked
      },
      send: async value => {
        server.isLiked = value
        // The value is stored before the failure, as when a server takes a request and its reply
        // is lost.
        if (losses.length) throw losses.shift()
        return reply(0)
      },
    })
  const first = change(true)
  await vi.advanceTimersByTimeAsync(100)
  // This falls into the pause of 1000 ms. False is also the value from before the change, yet it
  // has to be sent: the server holds true since the lost request.
  change(false)
  await vi.runAllTimersAsync()
  await expect(first).resolves.toBe(true)
  expect([server.isLiked, posts.a.isLiked]).toEqual([false, false])

  // A status of 500 or more is treated like a lost connection, so this too is repeated, and no
  // toast appears.
  losses.push({ status: 502 })
  const second = change(true)
  await vi.runAllTimersAsync()
  await expect(second).resolves.toBe(true)
  expect([server.isLiked, posts.a.isLiked]).toEqual([true, true])
  expect(useToastStore.getState().notices).toEqual([])

  // Both the request and its repetition fail. There is no third attempt: the old value comes back
  // with one toast.
  losses.push(undefined, undefined)
  const third = change(true)
  await vi.advanceTimersByTimeAsync(1000)
  await expect(third).resolves.toBe(false)
  expect(posts.a.isLiked).toBe(false)
  expect(useToastStore.getState().notices).toHaveLength(1)
  vi.useRealTimers()
})
