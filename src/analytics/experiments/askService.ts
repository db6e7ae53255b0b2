/** Screens wait for the answer, and the service's script may be blocked. */
const ANSWER_LIMIT_MS = 1500

/**
 * Asks the outside experiment service. Nothing is answered at once where there is no service, and after a
 * moment where it stays silent; the service itself may also answer with nothing.
 */
export function askService<Answer>(
  command: string,
  ...values: unknown[]
): Promise<{ answer: Answer } | undefined> {
  const { collectEvent } = window
  if (!collectEvent) return Promise.resolve(undefined)
  return new Promise(resolve => {
    setTimeout(resolve, ANSWER_LIMIT_MS)
    collectEvent(command, ...values, (answer: Answer) => resolve({ answer }))
  })
}
