import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'

declare global {
  interface Window {
    /** The title that the page came with. */
    defaultTitle?: string
  }
}

/** By key; what lies on top is the last one. */
const names = new Map<object, string>()
/** Of screens that go by more than their name. */
const titles = new WeakMap<object, string>()
/** What each is about, for those who look for it elsewhere. */
const descriptions = new WeakMap<object, string>()
/** Search engines show no more of it. */
const DESCRIPTION_LENGTH = 160

export const addProduct = (name: string): string => `${name} | ${brandConfig.productName}`

const shorten = (text: string): string => {
  const line = text.replace(/\s+/g, ' ').trim()
  return line.length > DESCRIPTION_LENGTH ? `${line.slice(0, DESCRIPTION_LENGTH - 1).trimEnd()}…` : line
}

/** The page came with the product's, in English. */
function showDescription(text = i18n.get('Page_Product_Description')): void {
  document.querySelector('meta[name=description]')?.setAttribute('content', shorten(text))
}

function showTitle(): void {
  const [key, name] = [...names].findLast(([key, name]) => name || titles.has(key)) ?? []
  if (key && name !== undefined) document.title = titles.get(key) ?? addProduct(name)
  else if (window.defaultTitle) document.title = window.defaultTitle
  showDescription(key && descriptions.get(key))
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

function tell(texts: WeakMap<object, string>, key: object, text: string): () => void {
  texts.set(key, text)
  showTitle()
  return () => {
    texts.delete(key)
    showTitle()
  }
}

/** Gives a screen that has its place already a whole title of its own. Returns the undo. */
export const titlePage = (key: object, title: string) => tell(titles, key, title)

/** Says what such a screen is about. Returns the undo. */
export const describePage = (key: object, text: string) => tell(descriptions, key, text)
