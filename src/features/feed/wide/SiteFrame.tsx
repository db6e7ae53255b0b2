import { createElement, type Ref, useEffect, useState } from 'react'
import { loadScript } from '#/account/signIn/loadScript'
import { settings } from '#/foundation/config/settings'
import { LogCategory, logger } from '#/foundation/log/logger'

const ELEMENT = 'tamsel-frame'

/** The service's own element: it draws the section into itself and tells of the buttons there. */
export interface FrameElement extends HTMLElement {
  on: (event: string, listener: () => void) => void
}

/** Whether there is a service, and the hash of its script: unchecked it must not run in a page that holds a login. */
export function hasFrames(): boolean {
  const { url, integrity } = settings.frameScript
  const { protocol, origin } = new URL(url, window.location.origin)
  return Boolean(url && integrity) && (protocol === 'https:' || origin === window.location.origin)
}

/** Loads what draws sections that were designed elsewhere. */
export function useFrameScript() {
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading')
  const [attempt, setAttempt] = useState(0)

  useEffect(() => {
    let isCurrent = true
    const { url, integrity } = settings.frameScript
    loadScript(url, 'frame-script', integrity).then(
      () => isCurrent && setState('ready'),
      error => {
        logger.error(LogCategory.GLOBAL, 'Sections from elsewhere are missing', error)
        if (isCurrent) setState('failed')
      },
    )
    return () => {
      isCurrent = false
    }
  }, [attempt])

  function retry() {
    setState('loading')
    setAttempt(attempt + 1)
  }
  return { state, retry }
}

/** A section that was designed and published elsewhere. Another address is another element. */
export const SiteFrame = ({ src, ref }: { src: string; ref?: Ref<FrameElement> }) =>
  createElement(ELEMENT, { key: src, id: ELEMENT, src, ref })
