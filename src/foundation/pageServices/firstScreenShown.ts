import { ElementId } from '#/foundation/markers'
import { wait } from '#/foundation/util/wait'

const CHECK_MS = 200
/** The pictures of the first screen come before anything else. */
const QUIET_MS = 600

let shown: Promise<void> | undefined

async function waitForScreen(): Promise<void> {
  if (!document.getElementById(ElementId.splash)) return
  while (document.getElementById(ElementId.splash)) await wait(CHECK_MS)
  await wait(QUIET_MS)
}

/** Resolves when the splash has gone: what isn't on the first screen may load from then on. */
export const firstScreenShown = (): Promise<void> => (shown ??= waitForScreen())
