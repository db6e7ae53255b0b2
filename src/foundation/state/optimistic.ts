import type { ApiResponse } from '#/foundation/api/records/common'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { wait } from '#/foundation/util/wait'
import { currentUser, watchUser } from './currentUser'

const REPEAT_MS = 1000

interface Change<Value> {
  /** Names the one thing that is changed, such as "post-like-" and the post's id. */
  key: string
  from: Value
  to: Value
  /** Puts a value on the screen. It touches nothing but this thing, and repeating it changes nothing. */
  show: (value: Value) => void
  send: (value: Value) => Promise<ApiResponse<unknown>>
}

interface Running {
  wanted: unknown
  done: Promise<boolean>
}

/** By user and key: what somebody wanted who has left isn't sent for the next one. */
const runningChanges = new Map<string, Running>()

/**
 * Shows a change at once and then asks the server. If it refuses, the old value comes back and a toast says why.
 * Someone who changes their mind meanwhile is not made to wait: the last wish is sent when the request before it
 * has ended. What gets no answer is sent once more, as the server may have taken it. Answers whether it did.
 *
 *     optimistic({
 *       key: `post-like-${post.id}`,
 *       from: post.isLiked,
 *       to: !post.isLiked,
 *       show: isLiked => changePost(post.id, { isLiked }),
 *       send: addition => postApi.postLike(post.id, { addition, userId }),
 *     })
 */
export function optimistic<Value>(change: Change<Value>): Promise<boolean> {
  change.show(change.to)
  const key = `${currentUser.id}-${change.key}`
  const earlier = runningChanges.get(key)
  if (earlier) {
    earlier.wanted = change.to
    return earlier.done
  }
  const running: Running = { wanted: change.to, done: Promise.resolve(true) }
  runningChanges.set(key, running)
  running.done = settle(change, running).finally(() => runningChanges.delete(key))
  return running.done
}

async function settle<Value>({ from, show, send }: Change<Value>, running: Running): Promise<boolean> {
  const isSameUser = watchUser()
  const ask = (value: Value) =>
    send(value).then(
      reply => (reply.code === 0 ? undefined : { reason: reply }),
      (reason: unknown) => ({ reason }),
    )
  let accepted = from
  while (running.wanted !== accepted) {
    let value = running.wanted as Value
    let failure = await ask(value)
    if (failure && isWithoutAnswer(failure.reason)) {
      await wait(REPEAT_MS)
      if (!isSameUser()) return false
      value = running.wanted as Value
      failure = await ask(value)
    }
    if (!isSameUser()) return false
    if (failure) {
      // The user has changed their mind meanwhile, and has what they want.
      if (running.wanted === accepted) return true
      show(accepted)
      Toast.error(errorText(failure.reason))
      return false
    }
    accepted = value
  }
  return true
}

/** Lost connections reject with nothing, a server in trouble with its status. */
const isWithoutAnswer = (reason: unknown) =>
  reason === undefined || ((reason as { status?: number }).status ?? 0) >= 500
