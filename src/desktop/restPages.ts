import { drawerStackStore } from './drawerStackStore'

/** Nothing moves on a page that nobody sees, or that lies behind a drawer. Returns the undo. */
export function restPages(): () => void {
  const root = document.getElementById('root')
  const follow = () => {
    const isCovered = drawerStackStore.getState().showStacks.some(({ visible }) => visible)
    root?.classList.toggle('no-animation', isCovered || document.visibilityState !== 'visible')
  }
  follow()
  document.addEventListener('visibilitychange', follow)
  const stop = drawerStackStore.subscribe(follow)
  return () => {
    stop()
    document.removeEventListener('visibilitychange', follow)
    root?.classList.remove('no-animation')
  }
}
