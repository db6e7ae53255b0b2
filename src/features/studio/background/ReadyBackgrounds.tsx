/*
 * Shows a paged list of backgrounds under label tabs and reports which one is pressed. The list is
 * a store made by the caller: this component starts it once mounted, opens labels and asks for
 * more pages through it. The choice also lives with the caller, so it comes back as chosenId to
 * mark the pressed picture.
 */
import { type ReactNode, useEffect } from 'react'
import { useStore } from 'zustand'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import type { BackgroundList } from '#/domain/apps/lists/sceneLists'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './ReadyBackgrounds.module.css'

/** Of the pictures to choose from: where one is shown again, it is there at once. */
export const BACKGROUND_WIDTH = '300'
/**
 * Made once for the module, as it depends on nothing. It uses the same grid class as the pictures,
 * so the tiles stand in the same layout.
 */
const SKELETON = (
  <div className={styles.grid} aria-busy="true">
    {repeat(12, index => (
      <Skeleton key={index} shape="picture" className={styles.skeleton} />
    ))}
  </div>
)

interface ReadyBackgroundsProps {
  /**
   * Belongs to the caller, who can read the loaded items from it as well.
   */
  list: BackgroundList
  chosenId?: Id
  /**
   * Gets the id alone; the caller finds the image in the list.
   */
  onChoose: (id: Id) => void
  /** Stands before the pictures of the first tab. */
  first?: ReactNode
}

/** Backgrounds that are there already, in tabs of labels. */
export function ReadyBackgrounds({ list, chosenId, onChoose, first }: ReadyBackgroundsProps) {
  // Without a selector, each change of the store renders this component again, which it needs
  // since it draws nearly all of it.
  const { labels, activeId, lists, begin, open, loadMore } = useStore(list)
  // Undefined while no label matches the open id. The buttons then take a general title for their
  // spoken name.
  const labelName = labels.find(({ id }) => id === activeId)?.name

  // The void matters: an effect may return only a cleanup function, and whatever begin returns,
  // such as a promise, must not be taken for one.
  useEffect(() => void begin(), [begin])

  // The scroller is keyed by the open label, so changing tabs mounts a new one that starts at the
  // top instead of keeping the old position. The pictures have empty alt texts, so each button is
  // named by label and place: the third under a label gets its name and 3.
  return (
    <div className={styles.box}>
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={open}
          className={styles.tabs}
        />
      )}
      <div key={activeId} className={styles.scroller}>
        <PagedItems
          list={lists[activeId]}
          loadMore={() => void loadMore(activeId)}
          skeleton={SKELETON}
          empty={<ErrorView type={ErrorViewType.BACKGROUND_EMPTY} />}
        >
          {items => (
            <div className={styles.grid}>
              {activeId === '' && first}
              {items.map(({ id, image }, index) => (
                <button
                  key={id}
                  type="button"
                  aria-label={`${labelName || i18n.get('Background_Edit_Upload_Title')} ${index + 1}`}
                  aria-pressed={id === chosenId}
                  className={classNames(styles.picture, id === chosenId && styles.chosen)}
                  onClick={() => onChoose(id)}
                >
                  <img
                    src={cdnImageUrl(joinStaticBase(image), { resize: BACKGROUND_WIDTH })}
                    alt=""
                    loading="lazy"
                  />
                </button>
              ))}
            </div>
          )}
        </PagedItems>
      </div>
    </div>
  )
}
