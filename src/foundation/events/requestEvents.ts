import type { ApiExchange } from '#/foundation/net/ApiExchange'
import { SimpleEmitter } from './SimpleEmitter'

/** What requests tell of themselves. A listener must not fail: the request would fail with it. */
export const requestEvents = new SimpleEmitter<{
  runRequested: undefined
  /** With the picture's id and what the screen has left for the report. */
  enhancementRequested: Record<string, unknown>
  /** Each success, before it is cached and handed on: a listener may stamp the reply's body. */
  answered: ApiExchange
}>()
