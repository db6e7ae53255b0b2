/*
 * Shows a wall of posts that can be sorted, narrowed to a label and switched between results,
 * inputs and a check mode. The filter, the list and its loading live in a store that PostsPanel
 * sets up from the address; Panel has to sit under that provider to reach it. The mode is Panel's
 * own state and isn't passed to the store, so switching it asks for no new filter. Changes of
 * filter and mode are both written back to the address.
 */
import { type RefObject, useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { withAllLabel } from '#/domain/apps/model/labels'
import { InputResultSwitch } from '#/domain/posts/cards/InputResultSwitch'
import { PostWall } from '#/domain/posts/cards/PostWall'
import type { PostWallMode } from '#/domain/posts/cards/PostWallCard'
import { findResultSort, nameOfResultSort, ResultSortType } from '#/domain/posts/model/resultSort'
import { type PostFilter, PostWallProvider, usePostWallStore } from '#/domain/posts/usePostWallStore'
import { LabelType, publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import styles from './AppsPanel.module.css'
import { FilterBar } from './FilterBar'
import { holdPlace } from './holdPlace'
import { writeHomeAddress } from './homeAddress'
import { QuickSame } from './QuickSame'

const SORTS = [
  { key: ResultSortType.popular, text: 'App_Popular_Filter', clickClass: TrackClickClass.APP_POPULAR },
  { key: ResultSortType.run, text: 'App_MostRun_Filter', clickClass: TrackClickClass.APP_MOST_RUN },
  { key: ResultSortType.new, text: 'App_New_Filter', clickClass: TrackClickClass.APP_NEW },
] as const

interface PostsPanelProps {
  /** As the page's address named them. */
  sortType: string
  /**
   * A falsy id counts as no label, both for the change button and for the button on an empty wall.
   */
  labelId: Id
  /**
   * Picks the mode to start with. It is the initial value of a state, so a later change of this
   * prop doesn't switch a mounted panel.
   */
  isInput: boolean
  /** What scrolls the page. */
  scrollRef: RefObject<HTMLElement | null>
  /** Another filter was chosen. */
  onFilter: () => void
}

/** What people have made and shown to everybody. Nothing but its address leads here. */
export function PostsPanel({ sortType, labelId, ...panel }: PostsPanelProps) {
  // The address holds the name of a sort and the store its type: findResultSort goes one way here,
  // nameOfResultSort the other way in writeAddress.
  return (
    <PostWallProvider init={{ sortType: findResultSort(sortType), labelId }}>
      <Panel {...panel} />
    </PostWallProvider>
  )
}

function Panel({ isInput, scrollRef, onFilter }: Omit<PostsPanelProps, 'sortType' | 'labelId'>) {
  // The store itself, next to the subscription below, lets the effect read the current list
  // without depending on it.
  const store = usePostWallStore()
  const [mode, setMode] = useState<PostWallMode>(isInput ? 'input' : 'result')
  const { filter, list, loadMore, refresh, setFilter } = usePostWallStore(state => state)
  // A failure ends the bar's loading state as well; the bar then gets what withAllLabel makes of
  // an empty list.
  const { data: labels, isFailed } = useReply('the labels of posts', () =>
    publicationApi.getAppsLabels(LabelType.post),
  )
  const isReviewer = useUserStore(state => state.getIsCheckUser())
  // The change button is offered only for the popular sort with no label chosen.
  const isWhole = filter.sortType === ResultSortType.popular && !filter.labelId

  useEffect(() => {
    // Fills an empty list only, so items already in the store are kept. If the list were a
    // dependency, each new list object would run this again, and a wall without results could keep
    // asking.
    if (store.getState().list.items.length === 0) void loadMore()
  }, [store, loadMore])

  function change(part: Partial<PostFilter>) {
    // Keeps what wasn't changed: choosing a new sort while a label is set leaves that label in
    // place. The address gets this merged value too, since filter still holds the old one during
    // this call.
    const next = { ...filter, ...part }
    writeAddress(next, mode)
    void setFilter(next)
    onFilter()
  }

  function show(next: PostWallMode) {
    // Has to come before the mode changes, while the page still has its old layout. The filter and
    // the list stay as they are, so onFilter isn't called.
    holdPlace(scrollRef.current)
    setMode(next)
    writeAddress(filter, next)
  }

  return (
    <>
      {mode === 'check' ? (
        <Button
          type="secondary"
          size="small"
          icon="base-close"
          className={styles.review}
          onClick={() => show('result')}
        >
          Exit Review
        </Button>
      ) : (
        <div className={styles.filter}>
          <FilterBar
            sorts={SORTS}
            sort={filter.sortType}
            labels={withAllLabel(labels?.list ?? [])}
            labelId={filter.labelId}
            isLoading={!labels && !isFailed}
            onSort={sort => change({ sortType: sort })}
            onLabel={id => change({ labelId: id })}
          >
            {isReviewer && (
              <Button type="secondary" size="small" icon="base-info" onClick={() => show('check')}>
                Review
              </Button>
            )}
            <InputResultSwitch mode={mode} onSwitch={show} isShort />
            {isWhole && (
              <Button
                type="secondary"
                size="small"
                icon="base-change"
                title={i18n.get('Homepage_Change_Hovertips')}
                className={TrackClickClass.CHANGE_BUTTON}
                onClick={() => {
                  // Keeps the filter, so the address needs no writing, but the page is told
                  // through onFilter just as for a new choice.
                  void refresh()
                  onFilter()
                }}
              >
                {i18n.get('Common_change_button')}
              </Button>
            )}
          </FilterBar>
        </div>
      )}
      <PostWall
        list={list}
        loadMore={() => void loadMore()}
        scrollRef={scrollRef}
        mode={mode}
        renderTools={post => <QuickSame post={post} />}
        Empty={
          <ErrorView
            type={ErrorViewType.POST_EMPTY}
            propButtonText={filter.labelId && i18n.get('Collections_SeeAll_Action')}
            propAction={() => change({ labelId: '' })}
          />
        }
      />
    </>
  )
}

function writeAddress({ sortType, labelId }: PostFilter, mode: PostWallMode): void {
  // Only the input mode is named. Result and check both leave mode undefined, so the address
  // doesn't tell that a check was open.
  writeHomeAddress('post', {
    sortType: nameOfResultSort(sortType),
    labelId,
    mode: mode === 'input' ? mode : undefined,
  })
}
