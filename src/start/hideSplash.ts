import { ElementId } from '#/foundation/markers'
import { wait } from '#/foundation/util/wait'
import { fetchScreenParts } from '#/navigation/loadScreenPart'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'

/** Whatever has not answered by then: nobody looks at the splash for longer. */
export const SPLASH_LIMIT_MS = 10_000
const FADE_MS = 400
const IDLE_LIMIT_MS = 100
const FONT_WEIGHTS = [400, 500, 600]
const FONTS_LIMIT_MS = 1000
/** Runs since the client was first drawn. */
const SPLASH_TIMER = '[🧪Pref] Splash loaded'

/** Called once there is a page under the splash: it comes with the texts of its language. */
export let tellPageDrawn = () => {}
const pageDrawn = new Promise<void>(resolve => {
  tellPageDrawn = resolve
  setTimeout(resolve, SPLASH_LIMIT_MS)
})

/** Lines would move if the fonts came after them, and the browser asks for fonts only when it has a text to draw. */
const fontsLoaded = Promise.all(
  FONT_WEIGHTS.map(weight => document.fonts?.load(`${weight} 1em Poppins`)),
).catch(() => {})

export const isSplashShown = (): boolean => document.getElementById(ElementId.splash) !== null

/** Fades the splash out, as soon as there is something under it, and removes it. Later calls find none. */
export async function hideSplash(): Promise<void> {
  await pageDrawn
  await Promise.race([fontsLoaded, wait(FONTS_LIMIT_MS)])
  const splash = document.getElementById(ElementId.splash)
  if (!splash || splash.dataset.leaving) return
  splash.dataset.leaving = 'true'
  console.timeEnd(SPLASH_TIMER)
  splash.style.transition = `opacity ${FADE_MS}ms`
  splash.style.opacity = '0'
  splash.style.pointerEvents = 'none'
  setTimeout(() => {
    splash.remove()
    // Whatever the first tap opens needs it.
    whenIdle(() => fetchScreenParts().catch(() => {}), IDLE_LIMIT_MS)
  }, FADE_MS)
}
