/*
 * Lays out the blog: a banner, four sections of cards and a footer with a second button for
 * starting. Each section reads its own list from the blog store by name and asks the store for
 * further pages. Nothing here fetches the first pages, so the page around it has to call the
 * store's open.
 */
import type { ReactNode } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PageFooter } from '#/navigation/PageFooter'
import { Button } from '#/ui-kit/controls/Button'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { usePageDescription } from '#/ui-kit/feedback/ScreenName'
import { repeat } from '#/ui-kit/feedback/Skeleton'
import { ArticleCard, ArticleSkeleton } from './ArticleCard'
import styles from './BlogSections.module.css'
import { FeatureTile } from './FeatureTile'
import { ALL_CATEGORY_ID, type BlogListName, useBlogStore } from './useBlogStore'

interface BlogSectionsProps {
  /** Leads to making pictures. */
  onStart: () => void
  /** Beside the first words. */
  pictures?: ReactNode
  /** Chooses what the latest articles are about. */
  categories: ReactNode
  /** What stands below every page of the layout. */
  foot?: ReactNode
}

/** What the blog has to offer. The page around it may name itself the container "blog": where that is wide, so are they. */
export function BlogSections({ onStart, pictures, categories, foot }: BlogSectionsProps) {
  usePageDescription(i18n.get('Blog_Text'))
  return (
    <>
      <div className={styles.sections}>
        <section className={styles.banner}>
          <div className={styles.words}>
            <h1>{i18n.get('Blog_Title')}</h1>
            <p className={styles.subtitle}>{i18n.get('Blog_Subtitle')}</p>
            <p className={styles.about}>{i18n.get('Blog_Text')}</p>
            <Button size="large" onClick={onStart}>
              {i18n.get('AppDetail_SEO_Guide_CTA')}
            </Button>
          </div>
          {pictures}
        </section>
        <Section name="popular" title="App_Popular_Filter" about="Blog_Popular_Text" waiting={6} />
        <Section name="latest" title="Blog_Latest_Title" about="Blog_Latest_Text" waiting={6}>
          {categories}
        </Section>
        <Section name="topics" title="Tab_Topic_Action" about="Blog_Topics_Text" waiting={6} />
        <Section name="features" title="Blog_Features_Title" about="Blog_Features_Text" waiting={2} />
      </div>
      <PageFooter title={i18n.get('Blog_End_Title')} text={i18n.get('Blog_End_Text')} foot={foot}>
        <Button type="secondary" size="large" onClick={onStart}>
          {i18n.get('Blog_Try_Action')}
        </Button>
      </PageFooter>
    </>
  )
}

/**
 * What tells one section from another; the name picks the list in the store and also the look of
 * the grid.
 */
interface SectionProps {
  name: BlogListName
  title: TextKey
  about: TextKey
  /** So many cards hold the place of the first page. */
  waiting: number
  children?: ReactNode
}

/**
 * Goes through the states of one list: placeholders, cards, a failure with a way to retry, or
 * nothing at all. Items with an aId become article cards, and the others feature tiles.
 */
function Section({ name, title, about, waiting, children }: SectionProps) {
  const { items, hasMore, isLoading, isFailed } = useBlogStore(state => state[name])
  // Only the latest articles can be narrowed to a category, so for the other sections this is
  // false whatever is chosen.
  const isFiltered = useBlogStore(state => name === 'latest' && state.categoryId !== ALL_CATEGORY_ID)
  const loadMore = () => useBlogStore.getState().loadMore(name)
  // All four are needed: a list that is still loading, has failed or has more to give may have no
  // items yet without being empty.
  const isEmpty = items.length === 0 && !hasMore && !isLoading && !isFailed
  // An empty section vanishes, heading and all. A filtered one must stay, because the bar of
  // categories is inside it and people would have no way back to the others.
  if (isEmpty && !isFiltered) return null
  // With no items and a request under way, as many placeholders as "waiting" says are shown. If a
  // later page fails, the cards already there stay, and the line for retrying takes the place of
  // the button for more, so there is one way to go on at a time.
  return (
    <section className={styles.section}>
      <h2>{i18n.get(title)}</h2>
      <p className={styles.about}>{i18n.get(about)}</p>
      {children}
      <div className={name === 'features' ? styles.tiles : styles.cards} data-list={name}>
        {items.map(item =>
          'aId' in item ? (
            <ArticleCard key={item.aId} article={item} isTopic={name === 'topics'} />
          ) : (
            <FeatureTile key={item.id} feature={item} />
          ),
        )}
        {items.length === 0 &&
          (isLoading || hasMore) &&
          !isFailed &&
          repeat(waiting, index => <ArticleSkeleton key={index} />)}
      </div>
      {isEmpty && <p className={styles.about}>{i18n.get('Common_Content_Empty_Error')}</p>}
      {isFailed && <FailureLine onRetry={loadMore} />}
      {items.length > 0 && hasMore && !isFailed && (
        <Button type="outline" loading={isLoading} className={styles.more} onClick={loadMore}>
          {i18n.get('Comment_ViewMore_Text')}
        </Button>
      )}
    </section>
  )
}
