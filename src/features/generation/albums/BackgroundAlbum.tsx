import { type ReactNode, useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { type BackgroundTemplate, createBackgroundList } from '#/domain/apps/lists/sceneLists'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { changeBackground } from '#/domain/runs/tools/changeBackground'
import { findLift } from '#/features/generation/result/openResultEditor'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { emptyList } from '#/foundation/state/pagedList'
import { openStack } from '#/navigation/popupStack'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { AlbumCard, AlbumStrip } from './AlbumStrip'
import styles from './AlbumStrip.module.css'

const WIDTH = '240'
const SKELETONS = ['a', 'b', 'c', 'd']

/** Other places for what stands before a new background. */
export function BackgroundAlbum({ image }: { image: TaskImage }) {
  const [store] = useState(createBackgroundList)
  const { labels, activeId, lists, open, loadLabels, loadMore } = useStore(store)
  const { items, hasMore, isLoading, isFailed } = lists[activeId] ?? emptyList<BackgroundTemplate>()
  const [chosenId, setChosenId] = useState<Id>()
  const [isBusy, setIsBusy] = useState(false)
  const sentinel = useLoadMoreSentinel(
    () => void loadMore(activeId),
    items.length > 0 && hasMore && !isLoading && !isFailed,
  )

  useEffect(() => {
    open('')
    void loadLabels()
  }, [open, loadLabels])

  async function choose({ id, image: background }: BackgroundTemplate) {
    setChosenId(id)
    setIsBusy(true)
    await changeBackground(image, { background })
    setIsBusy(false)
  }

  function renderCards(): ReactNode {
    if (items.length > 0) {
      return items.map((item, index) => (
        <AlbumCard
          key={item.id}
          label={`${i18n.get('Background_Edit_Upload_Title')} ${index + 1}`}
          isChosen={item.id === chosenId}
          onPress={() => void choose(item)}
        >
          <img
            src={cdnImageUrl(joinStaticBase(item.image), { resize: WIDTH })}
            alt=""
            className={styles.cover}
          />
        </AlbumCard>
      ))
    }
    if (hasMore && !isFailed)
      return SKELETONS.map(key => <Skeleton key={key} shape="picture" width={72} height={96} />)
    return <p className={styles.empty}>{i18n.get('Background_Image_Empty_Placeholder')}</p>
  }

  return (
    <AlbumStrip
      labels={labels}
      activeId={activeId}
      onOpen={open}
      isBusy={isBusy}
      custom={{
        icon: 'base-control',
        isChosen: false,
        onPress: () => openStack(PopupId.CustomizeBackground, { imageInfo: image, animParams: findLift() }),
      }}
      chosen={chosenId}
    >
      {renderCards()}
      {sentinel}
    </AlbumStrip>
  )
}
