/*
 * Lists the pictures of the shared image history store in a row and lets the user pick or delete
 * one. Each tile passes its pointer events to `useLongPressSelect` along with the callbacks for
 * picking, for asking to delete and for the start of a long press, while key presses reach the
 * same functions directly. `deleteEnable` belongs to the whole row, so every tile shows the minus
 * badge at once. A deletion goes from the confirm dialog to the store and then to the parent,
 * which owns the current choice and gets a neighbour to fall back on.
 */
import { useEffect } from 'react'
import { useStore } from 'zustand'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { RecentImage } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { vibrate } from '#/foundation/platform/hostBridge'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { useLongPressSelect } from '#/ui-kit/hooks/useLongPressSelect'
import { usePressOutside } from '#/ui-kit/hooks/usePressOutside'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import styles from './RecentImageRow.module.css'

/** Nearly twice a tile: of a wide photo it shows the middle. */
const THUMB_PX = 110
const TAP_MS = 15

interface RecentImageRowProps {
  /** The picture in use, if it came from here. */
  currentId?: string
  addressOf: (image: RecentImage) => string | undefined
  onPick: (image: RecentImage) => void
  /** The picture is gone; the one beside it can take its place. */
  onDeleted: (image: RecentImage, neighbour?: RecentImage) => void
  /** A long press has begun to offer deleting. */
  onDeleteStart?: () => void
  /**
   * Runs just before the confirm dialog opens, also for the Delete key, which skips
   * `onDeleteStart`.
   */
  onDeleteAsk?: () => void
  /** A drag scrolls the row and not the page around it. */
  keepsTouches?: boolean
  /**
   * When false, the current tile loses its badge but is still passed as chosen and announced as
   * pressed.
   */
  hasTick?: boolean
  className?: string
  itemClassName?: string
}

/** The user's recent pictures: a tap takes one, a long press or the Delete key lets one delete them. */
export function RecentImageRow({
  currentId,
  addressOf,
  onPick,
  onDeleted,
  onDeleteStart,
  onDeleteAsk,
  keepsTouches = false,
  hasTick = true,
  className,
  itemClassName,
}: RecentImageRowProps) {
  const images = useStore(imageHistoryStore, state => state.data)
  const hasMore = useStore(imageHistoryStore, state => state.hasMore)
  // Stands after the last tile, so that coming to the end of the row asks the store for more.
  const sentinel = useLoadMoreSentinel(() => imageHistoryStore.getState().updateImageHistory(true), hasMore)
  const { containerRef, deleteEnable, setDeleteEnable, handlePointerDown, handlePointerUp } =
    useLongPressSelect()
  // A press elsewhere leaves the deleting state with nothing deleted.
  usePressOutside(containerRef, deleteEnable, () => setDeleteEnable(false))

  useEffect(() => {
    const row = containerRef.current
    // One signal serves all the listeners, so a single abort removes them on unmount or when
    // `keepsTouches` changes.
    const stop = new AbortController()
    const { signal } = stop
    // The long press is ours.
    row?.addEventListener('contextmenu', event => event.preventDefault(), { signal })
    // Stopping the events here keeps them from every ancestor, including React's root, so bubbling
    // `onTouchStart` or `onTouchMove` props on the tiles would not fire either. Pointer events are
    // left alone, and passive listeners can't hold up the row's own scrolling.
    for (const type of keepsTouches ? ['touchstart', 'touchmove'] : [])
      row?.addEventListener(type, event => event.stopPropagation(), { passive: true, signal })
    return () => stop.abort()
  }, [containerRef, keepsTouches])

  function askToDelete(image: RecentImage) {
    onDeleteAsk?.()
    void showDeleteConfirm({
      title: i18n.get('ImageDelete_OneImage_Popup'),
      okText: i18n.get('ImageDelete_ConfirmPopup_Button'),
      cancelText: i18n.get('ImageDelete_ConfirmPopup_Cancel_Button'),
      onOk: () => deleteImage(image),
    })
  }

  async function deleteImage(image: RecentImage) {
    // The image comes from this same render's list, so looking it up by identity finds it. The
    // next picture is preferred, then the one before: of a, b, c, deleting b offers c and deleting
    // c offers b. A lone picture has no neighbour, and the parent gets undefined.
    const place = images.indexOf(image)
    const neighbour = images[place + 1] ?? images[place - 1]
    await imageHistoryStore.getState().deleteImageHistory(
      image.id,
      () => {
        // The parent hears only of a deletion that worked; after a failure its choice stands and a
        // toast tells the user.
        onDeleted(image, neighbour)
        Toast.success(i18n.get('ImageDelete_DeleteSuccessful_Toast'))
      },
      () => Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast')),
    )
    // Waits for the store's promise, so the minus badges stay while the request runs. Deleting
    // another picture by touch then takes a new long press.
    setDeleteEnable(false)
  }

  function pick(image: RecentImage) {
    onPick(image)
    vibrate(TAP_MS)
  }

  return (
    <div ref={containerRef} className={classNames(styles.row, className)}>
      {images.map((image, index) => {
        const isCurrent = image.id === currentId
        return (
          <PictureTile
            key={image.id}
            src={fittingImageUrl(addressOf(image) ?? '', THUMB_PX)}
            isChosen={isCurrent}
            className={classNames(styles.image, itemClassName)}
            aria-pressed={isCurrent}
            aria-label={`${i18n.get('Business_Recent_Action')} ${index + 1}`}
            aria-keyshortcuts="Delete"
            onPointerDown={event =>
              handlePointerDown(event, () => {
                // Runs when the long press is recognised, before the finger lifts; the question
                // itself waits for the pointer to come up.
                onDeleteStart?.()
                vibrate(TAP_MS)
              })
            }
            onPointerUp={() =>
              handlePointerUp(
                () => askToDelete(image),
                () => pick(image),
              )
            }
            // A key press is a click without a pointer.
            onClick={event => event.detail === 0 && pick(image)}
            onKeyDown={({ key }) => key === 'Delete' && askToDelete(image)}
          >
            {isCurrent && hasTick && !deleteEnable && (
              <PictureBadge size={20} className={styles.tick}>
                <SvgIcon icon="base-check" size={12} />
              </PictureBadge>
            )}
            {deleteEnable && (
              <PictureBadge size={20} className={styles.delete}>
                <SvgIcon icon="base-minus" size={12} />
              </PictureBadge>
            )}
          </PictureTile>
        )
      })}
      {sentinel}
    </div>
  )
}
