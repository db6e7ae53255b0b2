import type { StoreApi } from 'zustand'
import { contentEvents } from '#/foundation/events/contentEvents'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import type { AppListState } from './AppListState'

/** Links choose the label of the main feed; whoever has published a remix finds it under its own address again. */
export function followLinks(store: StoreApi<AppListState>): () => void {
  const stopLabels = contentEvents.on('labelChosen', ({ type, id }) => {
    if (type === 'app') store.getState().setLabelId(id)
  })
  const stopPublishing = contentEvents.on('appPublished', () => {
    const { labelId } = store.getState().filters
    const query = labelId && `?labelId=${encodeURIComponent(labelId)}`
    setTimeout(() => replaceUrl(null, '', `/${query}`))
  })
  return () => {
    stopLabels()
    stopPublishing()
  }
}
