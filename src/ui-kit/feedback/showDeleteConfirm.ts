import type { ConfirmOptions } from './showConfirm'

/** Asks before something is deleted for good. Without texts it asks about a picture. */
export async function showDeleteConfirm(options: ConfirmOptions): Promise<void> {
  const { showConfirm } = await import('./showConfirm')
  showConfirm(options)
}
