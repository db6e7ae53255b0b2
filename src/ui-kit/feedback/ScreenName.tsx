import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { describePage, forgetPageName, namePage, titlePage } from '#/foundation/pageServices/namePage'

/** The words in a heading, those of a logo too. An element may stand in a line of its own. */
function wordsIn(part: Node): string {
  if (part instanceof Text) return part.data
  // A message beside them comes and goes.
  if (part instanceof Element && part.getAttribute('role') === 'status') return ''
  return ` ${part instanceof HTMLImageElement ? part.alt : Array.from(part.childNodes, wordsIn).join('')} `
}

/** Without the colon that leads on to what the heading stands over. */
const wordsOf = (heading: Element) =>
  wordsIn(heading)
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/[:：]$/, '')

/** What lies behind may stand before it. */
function isReachable(heading: Element, screen: Element): boolean {
  const inert = heading.closest('[inert]')
  return !inert || inert.contains(screen)
}

/** The name of the whole, or else the first. */
const findHeading = (screen: Element) =>
  Array.from(screen.querySelectorAll('h1')).find(heading => isReachable(heading, screen)) ??
  Array.from(screen.querySelectorAll('h2, h3')).find(heading => isReachable(heading, screen))

const PlaceContext = createContext<object | undefined>(undefined)

/** Holds a screen's place among the names of the page, whichever screen is drawn first. */
export function ScreenNamePlace({ children }: { children: ReactNode }) {
  const [key] = useState({})
  useLayoutEffect(() => {
    namePage(key, '')
    return () => forgetPageName(key)
  }, [key])
  return <PlaceContext value={key}>{children}</PlaceContext>
}

/** For a screen that the browser's tab and search engines know by more than its heading: the whole title. */
export function usePageTitle(title?: string): void {
  const place = use(PlaceContext)
  useEffect(() => (place && title ? titlePage(place, title) : undefined), [place, title])
}

/** What search engines show below the title: words of the screen's own, in its language. */
export function usePageDescription(text?: string): void {
  const place = use(PlaceContext)
  useEffect(() => (place && text ? describePage(place, text) : undefined), [place, text])
}

/** Names the page, and the dialog around it, after the screen's heading. Gives a dialog a focus that got lost. */
export function ScreenName() {
  const ref = useRef<HTMLSpanElement>(null)
  const id = useId()
  const place = use(PlaceContext)
  useEffect(() => {
    const dialog = ref.current?.closest<HTMLElement>('[role=dialog]')
    const screen = dialog ?? ref.current?.parentElement
    // The button that had it may have gone with the step before.
    if (document.activeElement === document.body) dialog?.focus({ preventScroll: true })
    if (!screen) return

    const key = place ?? {}
    let name = ''
    function follow(): void {
      const heading = screen && findHeading(screen)
      const words = heading && wordsOf(heading)
      // A name stays until the next step brings its own.
      if (!heading || !words || words === name) return
      name = words
      namePage(key, name)
      heading.id ||= id
      dialog?.setAttribute('aria-labelledby', heading.id)
      dialog?.setAttribute('aria-label', name)
    }
    // Some headings come from the server, others tell how far a run is.
    const observer = new MutationObserver(follow)
    observer.observe(screen, {
      childList: true,
      characterData: true,
      subtree: true,
      attributeFilter: ['inert'],
    })
    follow()
    return () => {
      observer.disconnect()
      if (place) namePage(place, '')
      else forgetPageName(key)
    }
  }, [id, place])
  return <span ref={ref} hidden />
}
