import { Toast } from '#/foundation/util/Toast'

const RESTART_MS = 1000

/** Says why, and loads the page anew. */
export function restart(message: string): void {
  Toast.success(message)
  setTimeout(() => location.reload(), RESTART_MS)
}
