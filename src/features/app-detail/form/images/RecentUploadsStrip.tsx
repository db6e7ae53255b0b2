/*
 * Shows the recent uploads from the shared image history as a row of buttons that loads further
 * pages as it is scrolled. `useLongPressSelect` tells a tap from a long press and holds the delete
 * mode; in that mode a tap asks to delete instead of picking. After a deletion the app's form is
 * searched for inputs that still hold the picture, and these get a neighbour or are emptied.
 * Picking only tells the caller, who fills the input.
 */
import { useEffect } from 'react'
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import { itemsOf } from '#/builder/form/model/FormItem'
import type { FileName, Folder, Id, RecentImage } from '#/foundation/api/records'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/util/assetUrls'
import { cdnImageUrl } from '#/foundation/util/imageUtils'
import { Toast } from '#/foundation/util/Toast'
import { vibrate } from '#/foundation/util/vibrate'
import { classNames } from '#/ui-kit/classNames'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useLoadMoreSentinel'
import { useLongPressSelect } from '#/ui-kit/hooks/useLongPressSelect'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { imageHistoryStore } from '../../stores/imageHistoryStore'
import { useAppDetailStore } from '../../stores/useAppDetailStore'
import { usePressOutside } from '../usePressOutside'
import styles from './RecentUploadsStrip.module.css'

const THUMB_WIDTH = '100'
const TAP_MS = 15
const EVENT = { image_type: 'upload_image', location: 'generate_popup' }

interface RecentUploadsStripProps {
  appId: Id
  /** The picture that the input holds now. */
  nodeImageData?: FileName
  /**
   * Compared together with the file name: the same name in another folder is another picture.
   */
  nodePath?: Folder
  uploading?: boolean
  /** The input holds the user's fresh upload, which has a place of its own. */
  uploaded?: boolean
  /**
   * Called for a tap and for a key press, not for a tap in delete mode.
   */
  onItemClick: (filename: FileName, path: Folder, id: Id) => void
  isInGroupPhoto?: boolean
  /**
   * Makes the tick smaller, and hides it unless `isVideoFilterForm` is set too.
   */
  smallSize?: boolean
  isVideoFilterForm?: boolean
  className?: string
  historyItemClass?: string
}

/** The user's recent pictures in a row: a tap takes one, a long press lets one delete them. */
export function RecentUploadsStrip({
  appId,
  nodeImageData,
  nodePath,
  uploading = false,
  uploaded = false,
  onItemClick,
  isInGroupPhoto = false,
  smallSize = false,
  isVideoFilterForm = false,
  className,
  historyItemClass,
}: RecentUploadsStripProps) {
  // The store itself and not a piece of its state, so that `replaceInForm` can read the form as it
  // is once the deletion is done.
  const store = useAppDetailStore()
  const images = useStore(imageHistoryStore, state => state.data)
  const hasMore = useStore(imageHistoryStore, state => state.hasMore)
  // An element for the end of the row; while `hasMore` holds, reaching it asks for further
  // pictures.
  const sentinel = useLoadMoreSentinel(() => imageHistoryStore.getState().updateImageHistory(true), hasMore)
  const { containerRef, deleteEnable, setDeleteEnable, handlePointerDown, handlePointerUp } =
    useLongPressSelect()
  useOwnTouches(containerRef)
  // A press anywhere else ends the delete mode, and is listened for just while that mode is on.
  usePressOutside(containerRef, deleteEnable, () => setDeleteEnable(false))

  function askToDelete(image: RecentImage) {
    tracker.action.image_delete_click(EVENT)
    void showDeleteConfirm({
      title: i18n.get('ImageDelete_OneImage_Popup'),
      okText: i18n.get('ImageDelete_ConfirmPopup_Button'),
      cancelText: i18n.get('ImageDelete_ConfirmPopup_Cancel_Button'),
      // Nothing is deleted before the user confirms; the report above counts the wish alone.
      onOk: () => deleteImage(image),
    })
  }

  async function deleteImage(image: RecentImage) {
    const place = images.indexOf(image)
    // Found before the deletion, while the picture still has its place in the list. Of three
    // pictures, deleting the one at 1 gives the one at 2, and deleting the last, at 2, gives the
    // one at 1. A picture that stands alone has no neighbour.
    const neighbour = images[place + 1] ?? images[place - 1]
    await imageHistoryStore.getState().deleteImageHistory(
      image.id,
      () => {
        // Called on success only, so after a failure the form keeps its picture.
        replaceInForm(image, neighbour)
        tracker.action.image_delete_success(EVENT)
        Toast.success(i18n.get('ImageDelete_DeleteSuccessful_Toast'))
      },
      () => Toast.error(i18n.get('ImageDelete_DeleteFailure_Toast')),
    )
    // Once the call has resolved, the delete mode ends, whichever of the two callbacks ran.
    setDeleteEnable(false)
  }

  /** Inputs that took the picture from here take the one beside it; a picture of their own is gone. */
  function replaceInForm({ filename, path }: RecentImage, neighbour?: RecentImage) {
    // Read here and not during render, because the form may have changed while the dialog was
    // open.
    const { formNode, changeFormNode } = store.getState()
    for (const item of itemsOf(formNode, 'cnet')) {
      // More than one input can hold the same picture, so the loop goes on after a match.
      if (item.imgData !== filename || item.path !== path) continue
      // `recentSelected` marks an input that was filled from this row. Without the mark there is
      // no neighbour to take, and the input is emptied.
      const next = item.dummyNode?.recentSelected ? neighbour : undefined
      changeFormNode({
        id: item.id,
        imgData: next?.filename ?? '',
        path: next?.path ?? '',
        ...(item.dummyNode && {
          dummyNode: { ...item.dummyNode, imageData: '', path: '', recentSelected: Boolean(next) },
        }),
      })
    }
  }

  function pick({ filename, path, id }: RecentImage) {
    onItemClick(filename, path, id)
    vibrate(TAP_MS)
  }

  return (
    <div
      ref={containerRef}
      className={classNames(
        styles.strip,
        uploading && styles.uploading,
        isInGroupPhoto && styles.face,
        className,
      )}
    >
      {images.map(image => {
        // While `uploaded` is set no picture here is marked, even if one has the same file name
        // and folder.
        const isCurrent = !uploaded && image.filename === nodeImageData && image.path === nodePath
        return (
          <button
            key={image.id}
            type="button"
            className={classNames(styles.image, isCurrent && styles.current, historyItemClass)}
            aria-pressed={isCurrent}
            aria-label={i18n.get('Business_Recent_Action')}
            onPointerDown={event =>
              handlePointerDown(event, () => {
                // Runs when the press has lasted long enough; the buzz tells the user that the
                // delete mode has begun.
                tracker.action.image_delete_enter(EVENT)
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
          >
            <img
              src={cdnImageUrl(appFormAssetUrl(appId, image.filename, image.path), { resize: THUMB_WIDTH })}
              alt=""
              draggable={false}
            />
            {isCurrent && !deleteEnable && (!smallSize || isVideoFilterForm) && (
              <span className={styles.tick}>
                <SvgIcon icon="base-check" size={smallSize ? 10 : 12} />
              </span>
            )}
            {deleteEnable && (
              <span className={styles.delete}>
                <SvgIcon icon="base-minus" size={12} />
              </span>
            )}
          </button>
        )
      })}
      {sentinel}
    </div>
  )
}

/**
 * Taken from the hook, so that the two cannot drift apart.
 */
type ContainerRef = ReturnType<typeof useLongPressSelect>['containerRef']

/** A drag scrolls the strip and not the page around it, and a long press is not the browser's. */
function useOwnTouches(ref: ContainerRef) {
  useEffect(() => {
    // One signal for all three listeners, so that a single abort removes them when the strip goes.
    const stop = new AbortController()
    const options = { passive: true, signal: stop.signal }
    // React listens for events at the root, so touches stopped here do not reach `onTouchStart`
    // handlers in JSX either; the buttons work with pointer events, which are not stopped. The
    // listeners can be passive because they never prevent the default, and the strip still
    // scrolls.
    for (const type of ['touchstart', 'touchmove'])
      ref.current?.addEventListener(type, event => event.stopPropagation(), options)
    // Keeps the browser's menu from opening over a long press. It is not passive, since a passive
    // listener could not prevent the default.
    ref.current?.addEventListener('contextmenu', event => event.preventDefault(), { signal: stop.signal })
    return () => stop.abort()
  }, [ref])
}
