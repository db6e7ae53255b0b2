import { i18n } from '#/foundation/i18n/i18n'
import { ALL_CATEGORY_ID, useBlogStore } from './useBlogStore'

/** The categories as people choose among them: all of them first. */
export function useBlogCategories() {
  const categories = useBlogStore(state => state.categories)
  return [{ id: ALL_CATEGORY_ID, name: i18n.get('Message_All_Tab') }, ...categories]
}
