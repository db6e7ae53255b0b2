import { useEffect } from 'react'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePageTreeStore } from './usePageTreeStore'

/** Whether a tab page builds its content now. With `mountNow` the calling view asks for it. */
export function usePageInited(name: string, mountNow = false): boolean {
  const isInPopup = useInPopup() !== false
  const isInited = usePageTreeStore(state => state.pages[name]?.inited ?? false)
  const mountPage = usePageTreeStore(state => state.mountPage)
  useEffect(() => {
    if (mountNow) mountPage(name)
  }, [name, mountNow, mountPage])
  return isInPopup || isInited
}
