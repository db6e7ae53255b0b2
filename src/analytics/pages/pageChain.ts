import { env } from '#/foundation/config/env'

/** Where the user is and where they came from; the timestamps are milliseconds as text. */
export type PageProperties = {
  page: string
  page_timestamp: string
  page_url: string
  refer_page: string
  refer_page_timestamp: string
  refer_page_url: string
}

/** Of the pages of a tab group only the last two stay in the chain. */
const TAB_GROUPS = ['discover', 'profile', 'community', 'studio', 'app_gallery']

/** Events that tell on which page they happened, and from where the user had come to it. */
const PAGE_EVENTS = [
  'app_exposure_direct',
  'app_click',
  'generate_button_click',
  'pricing_popup',
  'pay_result',
  'register',
  'like',
  'image_upload_button_click',
  'image_upload_click',
  'image_upload_result',
  'result_download',
]

/** A page that the user has passed through. In "discover.like", "discover" is the group. */
type PageNode = { readonly name: string; readonly timestamp: number; readonly url: string }

const groupOf = (name: string) => name.split('.')[0]

const createNode = (name: string, url = window.location.href): PageNode => ({
  name,
  timestamp: Date.now(),
  url,
})

/** Stands before the first page, as the page before it. */
let start = createNode('')

let nodes: readonly PageNode[] = [createNode('base')]
const currentOfGroup = new Map<string, PageNode>()

/** The way of the user through the phone's pages, the present one last. It starts with "base". */
export const pageChain = {
  last: (): PageNode => nodes.at(-1) ?? start,
  beforeLast: (): PageNode => nodes.at(-2) ?? start,
  find: (name: string) => nodes.findLast(node => node.name === name),
  currentOf: (group: string) => currentOfGroup.get(group),

  /** Enters a page; false when the user is on it already. */
  push(name: string): boolean {
    if (name === pageChain.last().name) return false
    const group = groupOf(name)
    const previous = currentOfGroup.get(group)
    const node = previous?.name === name ? previous : createNode(name)
    if (TAB_GROUPS.includes(group)) {
      nodes = nodes.filter(other => other !== node)
      if (previous) pageChain.only(group)
      currentOfGroup.set(group, node)
    }
    nodes = [...nodes, node]
    return true
  },

  /** Leaves a page, and with it all that were entered from there; false when it is not in the chain. */
  pop(name: string): boolean {
    currentOfGroup.delete(groupOf(name))
    const index = nodes.findLastIndex(node => node.name === name)
    if (index < 0) return false
    nodes = nodes.slice(0, index)
    return true
  },

  /** Forgets all pages of a group but the latest. */
  only(group: string): void {
    const latest = nodes.findLast(node => groupOf(node.name) === group)
    nodes = nodes.filter(node => node === latest || groupOf(node.name) !== group)
  },

  /** Begins anew on the first page, for another user. The address may still name the one before. */
  forget(): void {
    const { origin } = window.location
    start = createNode('', origin)
    nodes = [createNode('base', origin)]
    currentOfGroup.clear()
  },

  print(): void {
    if (env.isLocalDev) console.log('[RecommendPageManager]', nodes.map(node => node.name).reverse())
  },
}

/** The page and the one before it, for the events that carry them; without a name, always. */
export function pageChainProps(): PageProperties
export function pageChainProps(eventName: string): Partial<PageProperties>
export function pageChainProps(eventName?: string): Partial<PageProperties> {
  if (eventName !== undefined && !PAGE_EVENTS.includes(eventName)) return {}
  const page = pageChain.last()
  const referrer = pageChain.beforeLast()
  return {
    page: page.name,
    page_timestamp: String(page.timestamp),
    page_url: page.url,
    refer_page: referrer.name,
    refer_page_timestamp: String(referrer.timestamp),
    refer_page_url: referrer.url,
  }
}
