/** A way up: a lower layer calls its members, and the layout fills them in (`src/start/wireLayout.ts`). */
export type Handle<Members extends object> = Members & {
  /** Takes all members at once, so that none is forgotten. A test may set those that it needs one by one. */
  fill(members: Members): void
}

function answerForNobody(member: string): undefined {
  const error = new Error(
    `Nobody has filled ${member}: the layout's wire.ts does; a test sets it or imports that`,
  )
  if (import.meta.env.DEV) throw error
  reportError(error)
}

/**
 * For questions and orders against the order of the folders. News needs no handle: emit an event, or let the higher layer
 * watch a store. Calling a member that nobody has filled fails while developing and in tests; for users it is reported.
 */
export function createHandle<Members extends object>(name: string): Handle<Members> {
  const handle = { fill: members => Object.assign(handle, members) } as Handle<Members>
  return new Proxy(handle, {
    get: (filled, member) =>
      member in filled ? filled[member as keyof Members] : () => answerForNobody(`${name}.${String(member)}`),
  })
}
