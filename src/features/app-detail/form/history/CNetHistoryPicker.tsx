/*
 * Shows a place for the user's own upload beside a row of recent pictures, and keeps one of them
 * as the choice. Uploads, picks, deletions and the first choice on mounting all go through
 * `choose`, which marks the picture and reports it to the caller. A fresh upload first sits in its
 * own place under the id "custom". Once the history has been read again it becomes the newest
 * recent picture, and its own place is emptied.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react'
import { useStore } from 'zustand'
import { trackImageUploadClick } from '#/analytics/actionReports'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { RecentImageRow } from '#/domain/forms/photos/RecentImageRow'
import { ImagePicker } from '#/domain/forms/run/images/ImagePicker'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import type { FileName, Folder, Id } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { uploadFile } from '#/foundation/net/uploadFile'
import styles from './CNetHistory.module.css'

const OWN_UPLOAD = 'custom'
/** One sees what was chosen before the panel goes. */
const LEAVE_DELAY_MS = 200

interface ChosenImage {
  imageUrl: FileName
  path: Folder
  /** Of the recent picture, or "custom" for the user's own upload. */
  id: Id
}

interface CNetHistoryPickerProps extends Pick<UploadReports, 'onUploadClick' | 'onUploadComplete'> {
  ref?: Ref<{ activeImg: Pick<ChosenImage, 'imageUrl' | 'path'> }>
  appInfo: { id: Id }
  /**
   * Looked up by file name among the recent pictures when the picker mounts; later changes have no
   * effect.
   */
  defaultActiveImg?: { imageUrl?: FileName }
  onChange: (image: ChosenImage) => void
  onClickItem?: () => void
}

/**
 * An empty `imageUrl` is what tells that nothing is chosen or uploaded.
 */
const NOTHING: ChosenImage = { imageUrl: '', path: '', id: '' }
const fromRecent = ({ filename, path, id }: RecentImage): ChosenImage => ({ imageUrl: filename, path, id })

/** Chooses one picture: an upload, or one of the recent ones. */
export function CNetHistoryPicker({
  ref,
  appInfo,
  defaultActiveImg,
  onChange,
  onClickItem,
  onUploadClick,
  onUploadComplete,
}: CNetHistoryPickerProps) {
  const [choice, setChoice] = useState(NOTHING)
  const [ownUpload, setOwnUpload] = useState(NOTHING)
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  // Has no dependency list, so the handle is made anew with each render and holds the current
  // choice.
  useImperativeHandle(ref, () => ({ activeImg: { imageUrl: choice.imageUrl, path: choice.path } }))

  function choose(image: ChosenImage) {
    setChoice(image)
    // Clearing the choice takes away the mark but is not reported, so `onChange` can count on a
    // file name.
    if (image.imageUrl) onChange(image)
  }

  const chooseFirst = useEffectEvent(() => {
    const { data } = imageHistoryStore.getState()
    const wanted = defaultActiveImg?.imageUrl
    // A wanted picture that is not in the loaded history leaves nothing chosen; the newest one is
    // taken only where none is wanted.
    const image = wanted ? data.find(({ filename }) => filename === wanted) : data[0]
    if (image) choose(fromRecent(image))
  })
  // Runs once, on the history loaded by then. Pictures that arrive later do not choose themselves.
  useEffect(() => chooseFirst(), [])

  async function upload(file: File) {
    const answer = await uploadFile(file, appInfo.id, { withoutResetRecent: true, onUploadComplete })
    // An upload without a file leaves the earlier choice in place; the answer goes back to
    // `ImagePicker` either way.
    if (answer.file) {
      const image = { imageUrl: answer.file.filename, path: answer.file.path, id: OWN_UPLOAD }
      setOwnUpload(image)
      choose(image)
    }
    return answer
  }

  /** The upload is the newest of the recent pictures now. */
  async function goOnWithHistory() {
    const [newest] = (await imageHistoryStore.getState().updateImageHistory()) ?? []
    // Without a new history the upload keeps its own place and stays chosen.
    if (!newest) return
    setOwnUpload(NOTHING)
    // The same upload is chosen again under its id in the history, so that the row can mark it.
    // `onChange` is therefore called a second time.
    choose(fromRecent(newest))
  }

  function pick(image: RecentImage) {
    choose(fromRecent(image))
    // Not waited for: the choice is already made, and the panel may close meanwhile.
    void imageHistoryStore.getState().resetImageHistory(image.id)
    if (onClickItem) setTimeout(onClickItem, LEAVE_DELAY_MS)
  }

  // Also decides what a press on the upload's place does: an upload that is not the choice is
  // chosen again, and otherwise the file picker opens.
  const isOwnChosen = choice.id === OWN_UPLOAD
  return (
    <div className={styles.picker}>
      <ImagePicker
        value={formAssetUrl(ownUpload.imageUrl, ownUpload.path)}
        isActive={hasHistory && Boolean(ownUpload.imageUrl) && isOwnChosen}
        onSelectPicture={open => (ownUpload.imageUrl && !isOwnChosen ? choose(ownUpload) : open())}
        onClickDispatch={() => {
          trackImageUploadClick({ app_id: 'faceswap' })
          onUploadClick?.()
        }}
        upload={upload}
        uploadFinally={() => void goOnWithHistory()}
      />
      {hasHistory && (
        <RecentImageRow
          currentId={choice.id}
          addressOf={({ filename, path }) => formAssetUrl(filename, path)}
          onPick={pick}
          onDeleted={({ id }, neighbour) =>
            id === choice.id && choose(neighbour ? fromRecent(neighbour) : NOTHING)
          }
        />
      )}
    </div>
  )
}
