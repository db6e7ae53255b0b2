import { expect, type Page } from '@playwright/test'
import { say } from '../say'

/** One place in the browser's history, as somebody remembers it. */
interface Place {
  /** Path and query. */
  url: string
  /** What the screen's heading said. */
  heading?: string
  /** A dialog without an address: gone after a reload, and not found again by a step forward. */
  isPlain?: boolean
}

/** What is open, as the client knows it, and as somebody sees it once it is drawn. */
const readScreens = (page: Page) =>
  page.evaluate(() => {
    const open = window.popupStack?.usePopupStackStore.getState().stack ?? []
    const name = open.at(-1)?.key ?? 'page_'
    const panel = document
      .querySelector(`[data-screen^="${name}"]`)
      ?.closest<HTMLElement>('[data-popup-panel]')
    const isSeen = panel?.checkVisibility() && !panel.closest('[inert]')
    const heading = isSeen && (panel?.querySelector('h1') ?? panel?.querySelector('h2, h3'))
    return {
      urls: open.map(({ url }) => url),
      heading: heading ? heading.textContent?.trim() : undefined,
    }
  })

/** Walks by chance through links, Back, Forward, Escape, reloads and the login, and looks around after each step. */
export async function walk(page: Page, steps: number, seed: number): Promise<void> {
  const places: Place[] = [{ url: '/' }]
  const log: string[] = []
  let at = 0

  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647
    return seed % below
  }

  /** What lay ahead can't be reached any more. */
  function arrive(place: Place): void {
    places.splice(at + 1, places.length, place)
    at += 1
  }

  async function look(): Promise<void> {
    const place = places[at]
    const urls = places.slice(1, at + 1).map(({ url }) => url)
    const story = `after ${log.slice(-12).join(' · ')}`
    await expect
      .poll(async () => {
        const { pathname, search } = new URL(page.url())
        const screens = await readScreens(page)
        return { ...screens, address: pathname + search }
      }, story)
      .toEqual({ address: place.url, urls, heading: place.heading ?? expect.any(String) })
    place.heading ??= (await readScreens(page)).heading
  }

  const acts = {
    async followLink() {
      const link = await page.evaluateHandle(choice => {
        const panels = [...document.querySelectorAll<HTMLElement>('[data-popup-panel]')]
        const top = panels.findLast(panel => panel.checkVisibility() && !panel.closest('[inert]'))
        const links = [...(top?.querySelectorAll<HTMLAnchorElement>('a[href^="/"]') ?? [])].filter(link => {
          const { left, top } = link.getBoundingClientRect()
          // A page's own tabs change what it shows, not where one is.
          if (link.target === '_blank' || link.closest('nav')) return false
          // To where one is, a login that it asks for would look like the page.
          if (link.pathname === window.location.pathname) return false
          return link.contains(document.elementFromPoint(left + 5, top + 5))
        })
        return links[choice % links.length]
      }, random(1000))
      const element = link.asElement()
      if (!element) return
      const url = (await element.getAttribute('href')) as string
      await element.click({ position: { x: 5, y: 5 } })
      await expect.poll(async () => (await readScreens(page)).urls.length).toBe(at + 1)
      // Some ask first who one is, and an app's card opens its form.
      const isAsked = (await readScreens(page)).urls.at(-1) !== url && url !== places[at].url
      arrive(isAsked ? { url: places[at].url, isPlain: true } : { url })
      return isAsked ? `${url} (asked)` : url
    },

    async openLogin() {
      const button = page.getByRole('banner').getByRole('button', { name: say('Login_Login_Action') })
      if (places[at].isPlain || !(await button.isVisible())) return
      await button.click({ trial: true, timeout: 1000 }).then(
        async () => {
          await button.click()
          arrive({ url: places[at].url, isPlain: true })
        },
        () => {},
      )
    },

    async reload() {
      await page.reload()
      if (places[at].isPlain) at -= 1
    },

    async goBack() {
      if (at === 0) return
      await page.goBack({ waitUntil: 'commit' }).catch(() => {})
      at -= 1
    },

    async goForward() {
      if (at === places.length - 1) return
      await page.goForward({ waitUntil: 'commit' }).catch(() => {})
      if (!places[at + 1].isPlain) at += 1
    },

    async pressEscape() {
      if (at === 0 || !(await page.locator('[role=dialog]:visible').count())) return
      await page.keyboard.press('Escape')
      at -= 1
    },
  }

  await page.addInitScript(() => localStorage.setItem('openDevToolInProd', 'true'))
  await page.goto('/')
  await look()
  const { followLink, goBack, ...others } = acts
  const choices = [followLink, followLink, followLink, followLink, goBack, goBack, ...Object.values(others)]
  for (let step = 0; step < steps; step++) {
    const act = choices[random(choices.length)]
    log.push([act.name, await act()].filter(Boolean).join(' '))
    await look()
  }
}
