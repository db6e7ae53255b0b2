import { type ReactNode, useEffect } from 'react'
import { HomeHeader } from '#/domain/runs/entrance/HomeHeader'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { PageFooter } from '#/navigation/PageFooter'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { LabelBar } from '#/ui-kit/controls/LabelBar'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { repeat } from '#/ui-kit/feedback/Skeleton'
import { ArticleCard, ArticleSkeleton } from './ArticleCard'
import styles from './BlogPage.module.css'
import { FeatureTile } from './FeatureTile'
import { useBlogCategories } from './useBlogCategories'
import { type BlogListName, useBlogStore } from './useBlogStore'

const start = () => openInNewTab('/')

/** What the blog has to offer. The articles are pages of their own. */
export function BlogPage() {
  useEffect(() => useBlogStore.getState().open(), [])
  return (
    <div className={styles.page}>
      <HomeHeader />
      <main className={styles.content}>
        <section className={styles.banner}>
          <h1>{i18n.get('Blog_Title')}</h1>
          <p className={styles.subtitle}>{i18n.get('Blog_Subtitle')}</p>
          <p className={styles.about}>{i18n.get('Blog_Text')}</p>
          <Button size="large" onClick={start}>
            {i18n.get('AppDetail_SEO_Guide_CTA')}
          </Button>
        </section>
        <Section name="popular" title="App_Popular_Filter" about="Blog_Popular_Text" waiting={3} />
        <Section name="latest" title="Blog_Latest_Title" about="Blog_Latest_Text" waiting={6}>
          <CategoryBar />
        </Section>
        <Section name="topics" title="Tab_Topic_Action" about="Blog_Topics_Text" waiting={6} />
        <Section name="features" title="Blog_Features_Title" about="Blog_Features_Text" waiting={2} />
      </main>
      <PageFooter title={i18n.get('Blog_End_Title')} text={i18n.get('Blog_End_Text')}>
        <Button type="secondary" size="large" onClick={start}>
          {i18n.get('Blog_Try_Action')}
        </Button>
      </PageFooter>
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

interface SectionProps {
  name: BlogListName
  title: TextKey
  about: TextKey
  /** So many cards hold the place of the first page. */
  waiting: number
  children?: ReactNode
}

function Section({ name, title, about, waiting, children }: SectionProps) {
  const { items, hasMore, isLoading, isFailed } = useBlogStore(state => state[name])
  const loadMore = () => useBlogStore.getState().loadMore(name)
  return (
    <section className={styles.section}>
      <h2>{i18n.get(title)}</h2>
      <p className={styles.about}>{i18n.get(about)}</p>
      {children}
      <div className={name === 'features' ? styles.tiles : styles.cards}>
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
      {isFailed && <LoadFailure onRetry={loadMore} />}
      {items.length > 0 && hasMore && !isFailed && (
        <Button type="outline" loading={isLoading} className={styles.more} onClick={loadMore}>
          {i18n.get('Comment_ViewMore_Text')}
        </Button>
      )}
    </section>
  )
}
