/*
 * Lists the categories as chips in a sheet and marks the chosen one. The choice lives in the blog
 * store, not here, so the page below follows it as soon as a chip is pressed.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Chip } from '#/ui-kit/controls/Chip'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import styles from './BlogCategoryPopup.module.css'
import { useBlogCategories } from './useBlogCategories'
import { useBlogStore } from './useBlogStore'

/** All categories of the blog at once. */
export function BlogCategoryPopup() {
  const categories = useBlogCategories()
  const categoryId = useBlogStore(state => state.categoryId)
  const close = () => void popStack(PopupId.BlogCategoryPopup)

  // Closes without waiting for the articles, which the store fetches anew by itself. Choosing the
  // current category again changes nothing in the store but still closes the sheet.
  function choose(id: string) {
    useBlogStore.getState().changeCategoryId(id)
    close()
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Blog_Category_Title')} onClose={close} />
      <div className={styles.chips}>
        {categories.map(({ id, name }) => (
          <Chip key={id} selected={id === categoryId} onClick={() => choose(id)}>
            {name}
          </Chip>
        ))}
      </div>
    </div>
  )
}
