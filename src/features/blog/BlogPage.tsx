/*
 * Puts the shared blog sections under the home header and gives them a bar of categories. Opening
 * the page makes the store fetch its lists, and leaving it empties them; the bar and the sheet of
 * all categories read and change the same choice in the store.
 */
import { useEffect } from 'react'
import { HomeHeader } from '#/domain/runs/entrance/HomeHeader'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { LabelBar } from '#/ui-kit/controls/LabelBar'
import styles from './BlogPage.module.css'
import { BlogSections } from './BlogSections'
import { useBlogCategories } from './useBlogCategories'
import { useBlogStore } from './useBlogStore'

const FEATURES_AT_ONCE = 2

/** What the blog has to offer. The articles are pages of their own. */
export function BlogPage() {
  // The function that open returns becomes the effect's cleanup. The empty list of dependencies
  // keeps this to the mounting and unmounting of the page, so a new render doesn't fetch again.
  useEffect(() => useBlogStore.getState().open(FEATURES_AT_ONCE), [])
  return (
    <div className={styles.page}>
      <HomeHeader />
      <main className={styles.content}>
        <BlogSections onStart={() => openInNewTab('/')} categories={<CategoryBar />} />
      </main>
    </div>
  )
}

function CategoryBar() {
  const categories = useBlogCategories()
  const categoryId = useBlogStore(state => state.categoryId)
  return (
    <LabelBar
      labels={categories}
      activeId={categoryId}
      onChange={id => useBlogStore.getState().changeCategoryId(id)}
      onOpen={() => openStack(PopupId.BlogCategoryPopup)}
    />
  )
}
