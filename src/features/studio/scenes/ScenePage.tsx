import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useIsLogin } from '#/account/useUserStore'
import type { ExposureObserver } from '#/analytics/exposure/createExposureObserver'
import { reportAppExposure } from '#/analytics/exposure/exposureReports'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { createSceneList, type SceneList } from '#/domain/apps/lists/sceneLists'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { emptyList } from '#/foundation/state/pagedList'
import { getUrlParam, syncFilterQuery } from '#/foundation/util/urlQuery'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { useSwipe } from '#/ui-kit/hooks/useSwipe'
import styles from './ScenePage.module.css'
import type { SceneKind } from './sceneKinds'

const SKELETON_CARDS = ['a', 'b', 'c', 'd', 'e', 'f']

interface ScenePageProps {
  kind: SceneKind
  renderCard: (item: UserSceneItem) => ReactNode
}

/** Apps of one scene in tabs of labels: emoji, ID photos, clothes. */
export function ScenePage({ kind, renderCard }: ScenePageProps) {
  const [store] = useState(() => createSceneList(kind.scene))
  const { labels, activeId, areLabelsFailed, lists } = useStore(store)
  const goBack = usePopupBack(kind.popup, '/studio')
  const isLogin = useIsLogin()
  const panesRef = useRef<HTMLDivElement>(null)
  const observer = useExposureObserver({
    send: (ids, items) => reportAppExposure(ids, items, { location: kind.location }),
  })

  useEffect(() => void start(store, kind.path), [store, kind.path])

  function select(labelId: Id) {
    store.getState().open(labelId)
    syncFilterQuery({ labelId }, kind.path)
  }

  useSwipe(panesRef, direction => {
    const step = (direction === 'left') !== (document.dir === 'rtl') ? 1 : -1
    const next = labels[labels.findIndex(({ id }) => id === activeId) + step]
    if (next) select(next.id)
  })

  return (
    <main className={styles.page}>
      <Header title={i18n.get(kind.title)} onBack={goBack} end={isLogin && <TaskEntranceButton />} />
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={select}
          className={styles.tabs}
        />
      )}
      <div ref={panesRef} className={styles.panes}>
        {Object.keys(lists).map(labelId => (
          <Pane
            key={labelId}
            kind={kind}
            store={store}
            labelId={labelId}
            labelName={labels.find(({ id }) => id === labelId)?.name}
            isOpen={labelId === activeId}
            observer={observer}
            renderCard={renderCard}
          />
        ))}
      </div>
      {areLabelsFailed && <LabelRetry store={store} />}
    </main>
  )
}

/** The page may be entered with a label. One that isn't there leads to everything. */
async function start(store: SceneList, path: string): Promise<void> {
  const wanted = getUrlParam('labelId')
  if (!wanted) store.getState().open('')
  await store.getState().loadLabels()
  if (!wanted) return
  const isThere = store.getState().labels.some(({ id }) => id === wanted)
  store.getState().open(isThere ? wanted : '')
  if (!isThere) syncFilterQuery({ labelId: '' }, path)
}

/** The apps stand without their labels meanwhile. */
function LabelRetry({ store }: { store: SceneList }) {
  useEffect(() => {
    const retry = () => void store.getState().loadLabels()
    window.addEventListener('online', retry)
    return () => window.removeEventListener('online', retry)
  }, [store])
  return null
}

interface PaneProps extends ScenePageProps {
  store: SceneList
  labelId: Id
  labelName?: string
  isOpen: boolean
  observer?: ExposureObserver
}

function Pane({ kind, store, labelId, labelName, isOpen, observer, renderCard }: PaneProps) {
  const list = useStore(store, ({ lists }) => lists[labelId]) ?? emptyList<UserSceneItem>()
  const { items, hasMore, isLoading, isFailed } = list
  const loadMore = () => void store.getState().loadMore(labelId)
  const sentinel = useLoadMoreSentinel(
    loadMore,
    isOpen && items.length > 0 && hasMore && !isLoading && !isFailed,
  )

  function renderContent(): ReactNode {
    if (items.length > 0) {
      return (
        <>
          <ul className={styles.grid}>
            {items.map((item, index) => (
              <li key={item.id}>
                <FeedItem app={normalizeAppItem(item.resource)} position={index + 1} observer={observer}>
                  {renderCard(item)}
                </FeedItem>
              </li>
            ))}
          </ul>
          {sentinel}
          <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
        </>
      )
    }
    if (isFailed) return <LoadFailure onRetry={loadMore} />
    if (hasMore) {
      return (
        <div className={styles.grid} aria-busy="true">
          {SKELETON_CARDS.map(key => (
            <Skeleton key={key} shape="picture" className={styles.skeleton} />
          ))}
        </div>
      )
    }
    return <ErrorView type={kind.empty} imageSize="large" />
  }

  return (
    <div
      role="tabpanel"
      aria-label={labelName}
      hidden={!isOpen}
      className={styles.pane}
      data-label-id={labelId || 'All'}
      data-label-name={labelName}
    >
      {renderContent()}
    </div>
  )
}
