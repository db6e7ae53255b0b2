import { useEffect, useRef } from 'react'
import { PostMasonryFeed } from '#/domain/posts/cards/PostMasonryFeed'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import page from '#/wide-kit/page.module.css'
import { SearchProvider, useSearchStore } from '../store/useSearchStore'
import { useResultsOfUser } from '../useSearchPage'

/** What was found for the address's keyword. Another search is another page. */
export const ResultsPage = ({ keyword = '' }: { keyword?: string }) => (
  <SearchProvider>
    <div className={page.page}>
      <h1 className={page.title}>{keyword}</h1>
      <FoundPosts keyword={keyword} />
    </div>
  </SearchProvider>
)

function FoundPosts({ keyword }: { keyword: string }) {
  const search = useSearchStore(state => state.search)
  const posts = useSearchStore(state => state.lists.post)
  const loadMore = useSearchStore(state => state.loadMore)
  const openTab = useSearchStore(state => state.openTab)
  const scrollRef = useRef<HTMLElement>(null)
  useResultsOfUser()

  useEffect(() => {
    search(keyword)
    openTab('post')
  }, [search, openTab, keyword])

  return (
    <div
      ref={element => {
        scrollRef.current = element?.closest<HTMLElement>('[data-popup-panel]') ?? null
      }}
    >
      <PostMasonryFeed
        list={posts}
        loadMore={() => loadMore('post')}
        scrollRef={scrollRef}
        location="search_result"
        Empty={<ErrorView type={ErrorViewType.SEARCH_EMPTY} />}
      />
    </div>
  )
}
