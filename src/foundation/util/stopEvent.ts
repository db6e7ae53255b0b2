/**
 * Stops an event's spread and default action where it offers them; errors are only logged.
 */
interface Stoppable {
  stopPropagation?: () => void
  preventDefault?: () => void
}

export function stopEvent(event?: Stoppable): void {
  try {
    event?.stopPropagation?.()
    event?.preventDefault?.()
  } catch (error) {
    console.error(error)
  }
}
