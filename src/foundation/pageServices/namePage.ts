import { brandConfig } from '#/foundation/config/brandConfig'
import { restoreDefaultTitle } from '#/foundation/util/pageHelpers'

/** By key; what lies on top is the last one. */
const names = new Map<object, string>()
/** Of screens that go by more than their name. */
const titles = new WeakMap<object, string>()

export const addProduct = (name: string): string => `${name} | ${brandConfig.productName}`

function showTitle(): void {
  const [key, name] = [...names].findLast(([key, name]) => name || titles.has(key)) ?? []
  if (key && name !== undefined) document.title = titles.get(key) ?? addProduct(name)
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

/** Gives a screen that has its place already a whole title of its own. Returns the undo. */
export function titlePage(key: object, title: string): () => void {
  titles.set(key, title)
  showTitle()
  return () => {
    titles.delete(key)
    showTitle()
  }
}
