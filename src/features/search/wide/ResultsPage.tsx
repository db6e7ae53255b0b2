import { useEffect } from 'react'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SearchProvider, useSearchStore } from '../store/useSearchStore'

/** What was found for the address's keyword. Another search is another page. */
export const ResultsPage = ({ keyword = '' }: { keyword?: string }) => (
  <SearchProvider>
    <h1>{keyword}</h1>
    <FoundPosts keyword={keyword} />
  </SearchProvider>
)

function FoundPosts({ keyword }: { keyword: string }) {
  const search = useSearchStore(state => state.search)
  const posts = useSearchStore(state => state.lists.post)
  const loadMore = useSearchStore(state => state.loadMore)
  const openTab = useSearchStore(state => state.openTab)

  useEffect(() => {
    search(keyword)
    openTab('post')
  }, [search, openTab, keyword])

  return (
    <PagedItems list={posts} loadMore={() => loadMore('post')} skeleton={<Spinner />} empty={null}>
      {items =>
        items.map(post => (
          <ScreenLink key={post.id} to={PopupId.PostDetail} params={{ postId: post.id, preloadData: post }}>
            {post.content || post.id}
          </ScreenLink>
        ))
      }
    </PagedItems>
  )
}
