const SPLASH_ID = 'globalLoading'
const FADE_MS = 400

/** Fades the splash out and removes it. Later calls find none. */
export function hideSplash(): void {
  const splash = document.getElementById(SPLASH_ID)
  if (!splash || splash.dataset.leaving) return
  splash.dataset.leaving = 'true'
  splash.style.transition = `opacity ${FADE_MS}ms`
  splash.style.opacity = '0'
  splash.style.pointerEvents = 'none'
  setTimeout(() => splash.remove(), FADE_MS)
}
