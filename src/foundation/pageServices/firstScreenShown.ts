import { ElementId } from '#/foundation/markers'
import { wait } from '#/foundation/util/wait'

/** The pictures of the first screen come before anything else. */
const QUIET_MS = 600

let gone: Promise<void> | undefined
let shown: Promise<void> | undefined

function watchSplash(): Promise<void> {
  const splash = document.getElementById(ElementId.splash)
  return new Promise(resolve => {
    if (!splash?.parentNode) return resolve()
    const observer = new MutationObserver(() => {
      if (splash.isConnected) return
      observer.disconnect()
      resolve()
    })
    observer.observe(splash.parentNode, { childList: true })
  })
}

/** Resolves as soon as the page can be seen: for parts of it whose place is kept until then. */
export const splashGone = (): Promise<void> => (gone ??= watchSplash())

async function waitForScreen(): Promise<void> {
  if (!document.getElementById(ElementId.splash)) return
  await splashGone()
  await wait(QUIET_MS)
}

/** Resolves when the splash has gone for a while: what isn't on the first screen may load from then on. */
export const firstScreenShown = (): Promise<void> => (shown ??= waitForScreen())
