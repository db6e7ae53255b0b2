import { brandConfig } from '#/foundation/config/brandConfig'
import { restoreDefaultTitle } from '#/foundation/util/pageHelpers'

/** What lies on top is the last one. */
let names: { name: string }[] = []

function showTitle(): void {
  const top = names.at(-1)
  if (top) document.title = `${top.name} | ${brandConfig.productName}`
  else restoreDefaultTitle()
}

/** Tells the browser's tabs, its history and screen readers which screen this is. Returns its undo. */
export function namePage(name: string): () => void {
  const entry = { name }
  names = [...names, entry]
  showTitle()
  return () => {
    names = names.filter(other => other !== entry)
    showTitle()
  }
}
