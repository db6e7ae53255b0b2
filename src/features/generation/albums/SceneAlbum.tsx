import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { UseLimitVipBadge } from '#/domain/apps/cards/UseLimitVipBadge'
import { createSceneList } from '#/domain/apps/lists/sceneLists'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { runApp } from '#/domain/runs/start/runApp'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { ApplicationId } from '#/foundation/api/records/common'
import { UserScene, userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { emptyList } from '#/foundation/state/pagedList'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { AlbumScene } from './albumSceneOf'
import { customise } from './customise'
import { readInputPhotos, withPhotos } from './readInputPhoto'
import styles from './SceneAlbum.module.css'

const WIDTH = '240'
const SKELETONS = ['a', 'b', 'c', 'd']

const TOOLS = { [UserScene.DressUp]: StudioTool.DressUp, [UserScene.IDPhoto]: StudioTool.IDPhoto }
const CUSTOM_ICONS: Record<AlbumScene, IconSource> = {
  [UserScene.DressUp]: 'base-upload',
  [UserScene.IDPhoto]: 'base-control',
}

interface SceneAlbumProps {
  image: TaskImage
  scene: AlbumScene
}

/** Other apps of the same kind under a result. A tap runs one at once, on the photo that the result was made from. */
export default function SceneAlbum({ image, scene }: SceneAlbumProps) {
  const [store] = useState(() => createSceneList(scene))
  const { labels, activeId, lists, open, loadLabels, loadMore } = useStore(store)
  const { items, hasMore, isLoading, isFailed } = lists[activeId] ?? emptyList<UserSceneItem>()
  const [chosenId, setChosenId] = useState<ApplicationId | undefined>(image.appId)
  const [isBusy, setIsBusy] = useState(false)
  const stripRef = useRef<HTMLDivElement>(null)
  const user_scene = userSceneName(image) ?? ''
  const sentinel = useLoadMoreSentinel(
    () => void loadMore(activeId),
    items.length > 0 && hasMore && !isLoading && !isFailed,
  )

  useEffect(() => {
    tracker.exposure.others_filters_popup_show({ user_scene })
    open('')
    void loadLabels()
  }, [open, loadLabels, user_scene])

  const hasItems = items.length > 0
  useEffect(() => {
    const strip = stripRef.current
    const card = hasItems && strip?.querySelector('[aria-pressed="true"]')
    if (!strip || !card) return
    const [space, box] = [strip.getBoundingClientRect(), card.getBoundingClientRect()]
    strip.scrollBy({ left: box.x + box.width / 2 - (space.x + space.width / 2), behavior: 'smooth' })
  }, [hasItems, chosenId])

  function intend(appId: string) {
    tracker.action.generate_intention({
      app_id: appId,
      ability_name: TOOLS[scene],
      object_type: 'image',
      generate_location: 'create',
      origin: 'task_list',
      user_scene,
    })
  }

  async function run({ resource }: UserSceneItem) {
    const { appDetailData: app, completeFormNode } = parseAppDetail(resource)
    intend(app.id)
    const [photo] = readInputPhotos(image)
    if (!photo || isBusy) return
    setChosenId(app.resource.id)
    setIsBusy(true)
    await runApp({ app, formNode: withPhotos(deriveConsumeItems(completeFormNode), [photo]) })
    setIsBusy(false)
  }

  async function runCustom() {
    intend('')
    setChosenId(undefined)
    setIsBusy(true)
    await customise(image, scene)
    setIsBusy(false)
  }

  function renderCards(): ReactNode {
    if (hasItems) {
      return items.map(item => (
        <AlbumCard
          key={item.id}
          item={item}
          isChosen={item.resource.resource.id === chosenId}
          onClick={() => void run(item)}
        />
      ))
    }
    if (hasMore && !isFailed) {
      return SKELETONS.map(key => <Skeleton key={key} shape="picture" width={72} height={96} />)
    }
    return (
      <p className={styles.empty}>
        {i18n.get(scene === UserScene.DressUp ? 'Album_Empty_Title' : 'Filters_Empty_Title')}
      </p>
    )
  }

  return (
    <section data-album className={classNames(styles.album, isBusy && styles.busy)} inert={isBusy}>
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={open}
          className={styles.tabs}
        />
      )}
      <div ref={stripRef} className={styles.strip}>
        <button
          type="button"
          aria-label={i18n.get('Custom_Title')}
          className={classNames(styles.custom, chosenId === undefined && styles.chosen)}
          onClick={() => void runCustom()}
        >
          <SvgIcon icon={CUSTOM_ICONS[scene]} size={24} />
          {i18n.get('Custom_Title')}
        </button>
        {renderCards()}
        {sentinel}
      </div>
    </section>
  )
}

interface AlbumCardProps {
  item: UserSceneItem
  isChosen: boolean
  onClick: () => void
}

function AlbumCard({ item, isChosen, onClick }: AlbumCardProps) {
  const isLocked = useIsAppLocked(item.resource)
  const url = joinStaticBase(item.coverUrl)
  return (
    <button
      type="button"
      aria-label={item.resource.name}
      aria-pressed={isChosen}
      className={classNames(styles.card, isChosen && styles.chosen)}
      onClick={onClick}
    >
      <CoverMedia
        src={isVideoFileName(url) ? url : cdnImageUrl(url, { resize: WIDTH })}
        className={styles.cover}
      />
      {isLocked && <UseLimitVipBadge width={20} height={10} className={styles.lock} />}
    </button>
  )
}
