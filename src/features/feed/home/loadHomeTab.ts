import { useHomeListStore } from './useHomeListStore'

/** The view of the home page. Its content is asked for at the same time, not when the view is there. */
export async function loadHomeTab() {
  const { status, initDate } = useHomeListStore.getState()
  if (status === 'idle') void initDate()
  const { HomeTab } = await import('./HomeTab')
  return { default: HomeTab }
}
