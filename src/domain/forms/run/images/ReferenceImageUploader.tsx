/*
 * Joins a picker for the user's own picture with the recent ones, in one of two layouts: a large
 * box that offers the recent pictures in a popover, or a small picker with the strip beside it.
 * Both layouts share the same callbacks and change the form item through `useReferenceImage`. On
 * mount the history may be refreshed; once history and form are both ready, an untouched input is
 * given its first state. Cropping sends its result through the same upload as a newly chosen file.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useStore } from 'zustand'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { SizePreset } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { CropPhotoProps } from '../crop/CropPhoto'
import { FormItemCard } from '../FormItemCard'
import { useFormLook } from '../formLook'
import { useRunForm } from '../useRunForm'
import { ImagePicker } from './ImagePicker'
import { PhotoBox } from './PhotoBox'
import boxStyles from './PhotoBox.module.css'
import { RecentUploadsStrip } from './RecentUploadsStrip'
import styles from './ReferenceImageUploader.module.css'
import { useFormFiles } from './useFormFiles'
import { type ReferenceImageOptions, useReferenceImage } from './useReferenceImage'

/**
 * The early load and the lazy component share this loader, so both ask for the same module.
 */
const loadCropPhoto = () => import('../crop/CropPhoto').then(module => ({ default: module.CropPhoto }))
const CropPhoto = createLazyComponent<CropPhotoProps>(loadCropPhoto)
const QUIET_MS = 2000
/** For a place of 244 px on a fine screen. */
const BOX_WIDTH = '640'

interface ReferenceImageUploaderProps extends ReferenceImageOptions {
  data: FormItemOf<'cnet'>
  isShowTitle?: boolean
  isMissing?: boolean
  /** The shape of the result. */
  sizeInfo?: SizePreset
  smallSize?: boolean
  isVideoFilterForm?: boolean
  className?: string
  historyClassName?: string
  /** For a face of a group photo: it is filled only by the user, who then goes on to the next face. */
  isInGroupPhoto?: boolean
  /** The face has its picture. */
  onChoose?: () => void
}

/** The input for one picture: the user's own upload, and beside it the recent ones. */
export function ReferenceImageUploader({
  data,
  isShowTitle = true,
  isMissing = false,
  sizeInfo,
  smallSize = false,
  isVideoFilterForm = false,
  className,
  historyClassName,
  isInGroupPhoto = false,
  onChoose,
  ...options
}: ReferenceImageUploaderProps) {
  const { onUploadClick, onUploadResult } = options
  // The large box needs the result's shape for its ratio, so without `sizeInfo` even a wide look
  // gets the small picker.
  const hasRoom = useFormLook() !== 'phone' && sizeInfo !== undefined
  const files = useFormFiles()
  const image = useReferenceImage(data.id, { ...options, refreshesHistory: isInGroupPhoto || hasRoom })
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  const inited = useRunForm(state => state.inited)
  const keepsHistory = useRunForm(state => state.disableCNetUnmountHistoryUpdate)
  const [isCropping, setIsCropping] = useState(false)

  useEffect(() => {
    // `disableCNetUnmountHistoryUpdate` holds this refresh back, except for a face of a group
    // photo. The empty dependency list makes it a matter of mounting only.
    if (isInGroupPhoto || !keepsHistory) void imageHistoryStore.getState().updateImageHistory()
  }, [])

  // An effect event sees the latest item and options, so the effect below need not run again
  // whenever those change.
  const settle = useEffectEvent(() => {
    const item = image.getItem()
    // The user has been here before, and has chosen.
    if (!item || item.dummyNode) return
    const recentImages = imageHistoryStore.getState().data
    if (!item.imgData) {
      // An empty input is offered the latest recent picture; a face stays empty, and so does any
      // input when there are no recent ones.
      if (!isInGroupPhoto && recentImages[0]) image.suggest(recentImages[0])
      return
    }
    const recent = recentImages.find(({ filename, path }) => filename === item.imgData && path === item.path)
    // A filled input counts as a recent pick only if it has `isInjectRecent` and its name and
    // folder are both found in the history. With the flag but no match, it is adopted like any
    // other picture.
    if (item.isInjectRecent && recent) image.pickRecent(recent)
    else image.adoptImage()
  })
  useEffect(() => {
    if (hasHistory && inited) settle()
  }, [hasHistory, inited])

  // Without a history no strip is drawn, so the picker is then the one place where the input's
  // picture can show.
  const shownUrl = hasHistory ? image.ownImageUrl : image.imageUrl
  const { isUploading } = data
  const fullUrl = files.addressOf(data.imgData, data.path)

  const canCrop = isShowTitle && !smallSize && Boolean(fullUrl)
  // By the time of a tap the tool is here.
  useEffect(() => {
    // A failed early load is swallowed here, as nobody has asked for the tool yet and the
    // rejection would otherwise go unhandled.
    if (canCrop) whenIdle(() => void loadCropPhoto().catch(() => {}), QUIET_MS)
  }, [canCrop])

  function uploadCrop(file: File) {
    setIsCropping(false)
    // The pickers call `endUpload` through `uploadFinally`; a cropped file passes them by, so it
    // is called here. `onChoose` is left out: cropping alters a picture that was already there and
    // doesn't lead on to the next face.
    void image.upload(file).then(image.endUpload)
  }

  const picker = {
    onClickDispatch: onUploadClick,
    switchPictureCallback: () => onUploadResult?.('click'),
    upload: (file: File) => image.upload(file, onChoose),
  }
  // In the large box the user's upload has no separate place, so `uploaded` stays false there and
  // the strip can mark it as the current picture.
  const renderRecent = (afterPick?: () => void, look?: string) => (
    <RecentUploadsStrip
      nodeImageData={data.imgData}
      nodePath={data.path}
      uploading={isUploading}
      uploaded={!hasRoom && image.isOwnUploadCurrent}
      smallSize={smallSize}
      isVideoFilterForm={isVideoFilterForm}
      className={look}
      onItemClick={(filename, path, id) => {
        // The form takes the picture first; only then is the choice announced and, in the large
        // box, the popover closed.
        image.pickRecent({ filename, path }, id)
        onChoose?.()
        afterPick?.()
      }}
    />
  )

  function endUploadInBox() {
    image.endUpload()
    // There the upload stands among the recent ones.
    void imageHistoryStore.getState().updateImageHistory()
  }

  return (
    <FormItemCard
      title={isShowTitle && !smallSize ? data.title : ''}
      titleOf={data}
      isMissing={isMissing}
      className={classNames(smallSize && styles.small, className)}
      bodyClassName={hasRoom ? undefined : styles.row}
      action={
        canCrop && (
          <button
            type="button"
            className={styles.crop}
            // Not `disabled`, which would take the focus away that comes back after cropping.
            aria-disabled={isUploading}
            onClick={() => setIsCropping(!isUploading)}
          >
            <SvgIcon icon="base-crop" size={14} />
            {i18n.get('Crop_Title')}
          </button>
        )
      }
    >
      {hasRoom ? (
        <PhotoBox
          {...picker}
          value={data.imgData && cdnImageUrl(fullUrl, { resize: BOX_WIDTH })}
          sizeInfo={sizeInfo}
          uploadFinally={endUploadInBox}
          recent={hasHistory ? close => renderRecent(close, boxStyles.recent) : undefined}
        />
      ) : (
        <>
          <ImagePicker
            {...picker}
            value={shownUrl}
            isInGroupPhoto={isInGroupPhoto}
            isActive={hasHistory && Boolean(shownUrl) && image.isOwnUploadCurrent}
            onSelectPicture={open => {
              // While another picture is in use, a tap on the user's own upload brings it back
              // instead of opening the file dialog. That counts as a choice, so `onChoose`
              // follows. With nothing to restore, or during an upload, the tap goes on to `open`.
              if (!image.canRestoreOwnUpload || isUploading) return open()
              image.restoreOwnUpload()
              onChoose?.()
            }}
            uploadFinally={image.endUpload}
          />
          {hasHistory && renderRecent(undefined, historyClassName)}
        </>
      )}
      {isCropping && fullUrl && (
        <CropPhoto src={fullUrl} onCrop={uploadCrop} onClose={() => setIsCropping(false)} />
      )}
    </FormItemCard>
  )
}
