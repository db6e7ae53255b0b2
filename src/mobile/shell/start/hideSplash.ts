const SPLASH_ID = 'globalLoading'
const FADE_MS = 400
/** The pictures of the first screen come before anything else. */
const QUIET_MS = 600

let tellShown = () => {}
/** Resolves when the splash has gone: what isn't on the first screen may load from then on. */
export const firstScreenShown = new Promise<void>(resolve => {
  tellShown = resolve
})

export const isSplashShown = (): boolean => document.getElementById(SPLASH_ID) !== null

/** Fades the splash out and removes it. Later calls find none. */
export function hideSplash(): void {
  const splash = document.getElementById(SPLASH_ID)
  if (!splash || splash.dataset.leaving) return
  splash.dataset.leaving = 'true'
  splash.style.transition = `opacity ${FADE_MS}ms`
  splash.style.opacity = '0'
  splash.style.pointerEvents = 'none'
  setTimeout(() => {
    splash.remove()
    setTimeout(tellShown, QUIET_MS)
  }, FADE_MS)
}
