import { brandConfig } from '#/foundation/config/brandConfig'
import { restoreDefaultTitle } from '#/foundation/util/pageHelpers'

/** By key; what lies on top is the last one. */
const names = new Map<object, string>()

function showTitle(): void {
  const top = [...names.values()].findLast(Boolean)
  if (top) document.title = `${top} | ${brandConfig.productName}`
  else restoreDefaultTitle()
}

/**
 * Tells the browser's tabs, its history and screen readers which screen this is. Named again with the same key, the
 * screen keeps its place below others. Without a name it goes by that of the screen below, or of the product.
 */
export function namePage(key: object, name: string): void {
  names.set(key, name)
  showTitle()
}

export function forgetPageName(key: object): void {
  names.delete(key)
  showTitle()
}
