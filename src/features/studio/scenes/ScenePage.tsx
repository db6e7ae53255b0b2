/*
 * Lays out the apps of one scene as a grid under label tabs, loading each label's list in pages.
 * `kind` supplies the scene, the texts, the path and the names for events, while `renderCard`
 * decides how an app looks and what a tap does. The page owns its list store: `LabelledPanes` gets
 * the store itself, and each pane reads its own list from it and asks for more by label.
 */
import { type ReactNode, useState } from 'react'
import { useStore } from 'zustand'
import { useIsLogin } from '#/account/useUserStore'
import { reportAppExposure } from '#/analytics/exposure/exposureReports'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import { createSceneList } from '#/domain/apps/lists/sceneLists'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { LabelledPanes } from '../lists/LabelledPanes'
import styles from './ScenePage.module.css'
import type { SceneKind } from './sceneKinds'

/**
 * Built once outside the component, as it depends on no props: six placeholders in the same grid
 * as the real cards.
 */
const SKELETON = (
  <div className={styles.grid} aria-busy="true">
    {repeat(6, index => (
      <Skeleton key={index} shape="picture" className={styles.skeleton} />
    ))}
  </div>
)

export interface ScenePageParams {
  /** Where it was opened, as events name it. */
  source?: string
  /**
   * The label to enter with; without it the choice is left to `LabelledPanes`.
   */
  labelId?: Id
}

interface ScenePageProps extends Pick<ScenePageParams, 'labelId'> {
  kind: SceneKind
  renderCard: (item: UserSceneItem) => ReactNode
}

/** Apps of one scene in tabs of labels: emoji, ID photos, clothes. */
export function ScenePage({ kind, labelId: entered, renderCard }: ScenePageProps) {
  // The initializer runs once per mounted page, so re-rendering keeps the loaded lists. It also
  // means that a later change of `kind` would not bring a new store; another scene needs another
  // mount.
  const [store] = useState(() => createSceneList(kind.scene))
  // Without a selector the page follows the whole state, so a change in any label's list renders
  // it again.
  const { lists, loadMore } = useStore(store)
  const goBack = usePopupBack(kind.popup, '/studio')
  // The entrance to running tasks appears for signed-in users; for others `end` is false and React
  // draws nothing.
  const isLogin = useIsLogin()
  // One observer is shared by the items of all panes, and its reports carry the location of the
  // scene. Positions given to `FeedItem` count from 1 within a label, so the first card has
  // position 1, not 0.
  const observer = useExposureObserver({
    send: (ids, items) => reportAppExposure(ids, items, { location: kind.location }),
  })

  return (
    <main className={styles.page}>
      <Header title={i18n.get(kind.title)} onBack={goBack} end={isLogin && <TaskEntranceButton />} />
      <LabelledPanes
        store={store}
        entered={entered}
        path={kind.path}
        renderPane={({ labelId, isOpen }) => (
          <PagedItems
            list={lists[labelId]}
            loadMore={() => void loadMore(labelId)}
            isOpen={isOpen}
            skeleton={SKELETON}
            empty={<ErrorView type={kind.empty} imageSize="large" />}
          >
            {items => (
              <ul className={styles.grid}>
                {items.map((item, index) => (
                  <li key={item.id}>
                    <FeedItem app={normalizeAppItem(item.resource)} position={index + 1} observer={observer}>
                      {renderCard(item)}
                    </FeedItem>
                  </li>
                ))}
              </ul>
            )}
          </PagedItems>
        )}
      />
    </main>
  )
}
