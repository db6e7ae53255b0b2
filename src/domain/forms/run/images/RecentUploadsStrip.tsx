/*
 * Shows the row of recent pictures for one input of the run form and keeps the form in step when
 * one of them is deleted. The marked picture is found by comparing the input's file name and
 * folder with the shared history store. A pick goes straight to the caller, while a deletion is
 * worked into the form's items here.
 */
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { itemsOf } from '#/domain/forms/model/FormItem'
import { RecentImageRow } from '#/domain/forms/photos/RecentImageRow'
import type { FileName, Folder, Id } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import { classNames } from '#/ui-kit/classNames'
import { useRunForm } from '../useRunForm'
import styles from './RecentUploadsStrip.module.css'
import { useFormFiles } from './useFormFiles'

const EVENT = { image_type: 'upload_image', location: 'generate_popup' }

interface RecentUploadsStripProps {
  /** The picture that the input holds now. */
  nodeImageData?: FileName
  nodePath?: Folder
  uploading?: boolean
  /** The input holds the user's fresh upload, which has a place of its own. */
  uploaded?: boolean
  onItemClick: (filename: FileName, path: Folder, id: Id) => void
  smallSize?: boolean
  isVideoFilterForm?: boolean
  className?: string
  historyItemClass?: string
}

/** The recent pictures beside an input of the run form. */
export function RecentUploadsStrip({
  nodeImageData,
  nodePath,
  uploading = false,
  uploaded = false,
  onItemClick,
  smallSize = false,
  isVideoFilterForm = false,
  className,
  historyItemClass,
}: RecentUploadsStripProps) {
  const store = useRunForm()
  const files = useFormFiles()
  // Name and folder must both match; without a match the id is undefined and no picture is passed
  // on as the current one.
  const currentId = useStore(
    imageHistoryStore,
    ({ data }) => data.find(({ filename, path }) => filename === nodeImageData && path === nodePath)?.id,
  )

  /** Inputs that took the picture from here take the one beside it; a picture of their own is gone. */
  function replaceInForm({ filename, path }: RecentImage, neighbour?: RecentImage) {
    // Read at the moment of deletion, so the loop sees the form's present items without this
    // component subscribing to them.
    const { formNode, changeFormNode } = store.getState()
    for (const item of itemsOf(formNode, 'cnet')) {
      if (item.imgData !== filename || item.path !== path) continue
      // If a.png is deleted with b.png beside it, an item with `recentSelected` gets b.png; an
      // item without that flag, or one with no neighbour left, gets an empty name and folder.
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
    tracker.action.image_delete_success(EVENT)
  }

  return (
    <RecentImageRow
      currentId={uploaded ? undefined : currentId}
      addressOf={({ filename, path }) => files.addressOf(filename, path)}
      onPick={({ filename, path, id }) => onItemClick(filename, path, id)}
      onDeleted={replaceInForm}
      onDeleteStart={() => tracker.action.image_delete_enter(EVENT)}
      onDeleteAsk={() => tracker.action.image_delete_click(EVENT)}
      keepsTouches
      hasTick={!smallSize || isVideoFilterForm}
      className={classNames(uploading && styles.uploading, className)}
      itemClassName={historyItemClass}
    />
  )
}
