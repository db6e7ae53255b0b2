import { LogCategory, logger } from '#/foundation/log/logger'

/** A link in a frame would lead away with no way back. Pages from elsewhere can't be reached and keep theirs. */
export function makeLinksInert(frame: HTMLIFrameElement | null): void {
  const content = frame?.contentDocument
  if (!content) {
    logger.error(LogCategory.BASIC, 'The page in the frame cannot be reached, its links stay live')
    return
  }
  for (const link of content.querySelectorAll('a')) {
    link.style.pointerEvents = 'none'
    link.addEventListener('click', event => event.preventDefault())
  }
}
