import { env } from '#/foundation/config/env'
import { platform } from '#/foundation/platform/platform'

/** What a card tells of itself in its element's data attributes. */
export type ExposureItem = {
  /** `data-appid` */
  appid: string
  /** `data-topic` */
  topicId: string
  /** `data-rec`: why the recommendations chose the card. */
  rec?: string
  /** `data-scene` */
  user_scene: string
  /** `data-ability` */
  ability_name: string
  /** `data-idx`: the place in the list, counted from 1. */
  idx: string
}

function readExposureItem({ dataset }: HTMLElement): ExposureItem {
  const { appid = '', topic = '', rec, scene = '', ability = '', idx = '' } = dataset
  return { appid, topicId: topic, rec, user_scene: scene, ability_name: ability, idx }
}

const FLUSH_INTERVAL_MS = 2000
/** A card that leaves between two flushes must have been looked at for longer. */
const MIN_PASSING_MS = 1000

export type ExposureOptions = {
  /** Receives each card once, together with all others that were seen since the last time. */
  send: (ids: string[], items: ExposureItem[]) => void
  /** Receives the card that came into view last, every two seconds. */
  onSendInView?: (id: string) => void
  /** Is kept filled with the visible share of each card in view. */
  ratios?: Map<string, number>
  /** Milliseconds in view that count as seen. */
  duration: number
  /** The share of a card whose crossing is reported. */
  threshold: number
}

/** Watches the cards of one list and reports those that the user has seen. */
export function createExposureObserver({ send, onSendInView, ratios, duration, threshold }: ExposureOptions) {
  const sent = new Set<string>()
  const watched = new Map<string, { item: ExposureItem; enterTime: number }>()
  const ready = new Map<string, ExposureItem>()
  let lastInView = ''

  function enter(id: string, card: HTMLElement, ratio: number): void {
    if (id) ratios?.set(id, ratio)
    // One that only peeks in, or is on its way out, plays for nobody.
    if (ratio >= threshold) lastInView = id
    outlineCard(card, 'yellow')
    if (!sent.has(id) && !ready.has(id))
      watched.set(id, { item: readExposureItem(card), enterTime: Date.now() })
  }

  function countAsSeen(id: string, item: ExposureItem): void {
    watched.delete(id)
    ready.set(id, item)
    outlineCard(id, 'green')
  }

  function leave(id: string): void {
    ratios?.delete(id)
    const card = watched.get(id)
    if (!card) return
    if (Date.now() - card.enterTime > MIN_PASSING_MS) countAsSeen(id, card.item)
    else watched.delete(id)
  }

  function flush(): void {
    for (const [id, { item, enterTime }] of watched) {
      if (Date.now() - enterTime > duration) countAsSeen(id, item)
    }
    if (ready.size === 0) return
    const ids = [...ready.keys()]
    const items = [...ready.values()]
    ready.clear()
    for (const id of ids) {
      sent.add(id)
      outlineCard(id, 'skyblue')
    }
    send(ids, items)
  }

  const observer = new IntersectionObserver(
    entries => {
      for (const { target, isIntersecting, intersectionRatio } of entries) {
        const card = target as HTMLElement
        const id = card.dataset.id ?? ''
        if (isIntersecting) enter(id, card, intersectionRatio)
        else leave(id)
      }
    },
    { threshold: [0, threshold] },
  )
  const timer = setInterval(() => {
    onSendInView?.(lastInView)
    flush()
  }, FLUSH_INTERVAL_MS)

  return {
    observe: (card: Element) => observer.observe(card),
    unobserve: (card: Element) => observer.unobserve(card),
    /** Reports what is left and ends. */
    stop(): void {
      clearInterval(timer)
      flush()
      observer.disconnect()
    },
  }
}

export type ExposureObserver = Omit<ReturnType<typeof createExposureObserver>, 'stop'>

declare global {
  interface Window {
    /** Set it in the console to see which cards are counted. */
    debugExpor?: boolean
  }
}
window.debugExpor = false

/** Shows developers how far a card has come: in view, seen, reported. The last colour stays. */
function outlineCard(card: HTMLElement | string, color: 'yellow' | 'green' | 'skyblue'): void {
  if (env.isProd || !window.debugExpor) return
  const element =
    typeof card === 'string' ? document.querySelector<HTMLElement>(`[data-id="${CSS.escape(card)}"]`) : card
  if (!element || element.dataset.done) return
  element.style.outline = `4px solid ${color}`
  element.style.outlineOffset = platform.isPhone ? '0px' : '2px'
  if (color === 'skyblue') element.dataset.done = 'done'
}
