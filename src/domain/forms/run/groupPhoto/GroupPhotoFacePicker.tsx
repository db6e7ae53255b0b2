/*
 * Shows one picker that serves whichever face is active in the app form context. An effect
 * activates the first unlocked face if none is active yet; an upload or a recent picture goes to
 * the active face, and goOn then activates the next empty one and may scroll the form back into
 * view. FaceChooser writes the same active id from the picture, so both stay in step. Without
 * recent pictures, a plain upload button takes the place of the picker and the strip.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useStore } from 'zustand'
import { requireLogin } from '#/account/requireLogin'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { useAppFormContext } from '../appFormContext'
import { ImagePicker } from '../images/ImagePicker'
import { RecentUploadsStrip } from '../images/RecentUploadsStrip'
import type { UploadReports } from '../images/uploadReports'
import { useReferenceImage } from '../images/useReferenceImage'
import { useRunForm } from '../useRunForm'
import { type FaceItem, facesOf, findNextFace } from './findNextFace'
import styles from './GroupPhotoFacePicker.module.css'

interface GroupPhotoFacePickerProps extends UploadReports {
  className?: string
}

/** Fills the face that is chosen on the group picture, and goes on to the next one. */
export function GroupPhotoFacePicker(props: GroupPhotoFacePickerProps) {
  const formNode = useRunForm(state => state.formNode)
  // Checked before FacePicker mounts, so its effects, such as the history update on unmount, run
  // only where the picker is shown.
  return useHasFacePicker(formNode) && <FacePicker {...props} />
}

function FacePicker({ className, ...options }: GroupPhotoFacePickerProps) {
  const { onUploadClick, onUploadResult } = options
  const store = useRunForm()
  const form = useAppFormContext()
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  const image = useReferenceImage(form?.activeFaceId, { ...options, refreshesHistory: !hasHistory })
  const pickerRef = useRef<HTMLDivElement>(null)
  const isUploading = image.item?.isUploading ?? false
  const formNode = useRunForm(state => state.formNode)

  function choose({ id, position }: FaceItem) {
    form?.setActiveFaceId(id)
    form?.setSelectIdx(position)
  }

  // Not left to the group picture: a quick user gives a photo before it is there.
  const chooseFirst = useEffectEvent((faces: FaceItem[]) => {
    // An active id that still belongs to a face is kept, so the user's choice survives changes of
    // the form; only a missing or foreign id is replaced. If all faces are locked, nothing is
    // chosen.
    const first = faces.find(({ isLock }) => !isLock)
    if (first && !faces.some(({ id }) => id === form?.activeFaceId)) choose(first)
  })
  useEffect(() => chooseFirst(facesOf(formNode)), [formNode])

  useEffect(
    () => () => {
      // Read at unmount, so a flag set after mounting still stops the update.
      if (!store.getState().disableCNetUnmountHistoryUpdate) {
        void imageHistoryStore.getState().updateImageHistory()
      }
    },
    [store],
  )

  function goOn() {
    if (!form?.activeFaceId) return
    // Read from the store, because the render that started an upload may hold older items. The
    // search wraps: with only face 0 empty, filling face 2 leads back to 0. With no face left the
    // choice stays as it is, but the scrolling is still tried.
    const next = findNextFace(store.getState().formNode, form.activeFaceId)
    if (next) choose(next)
    scrollToForm(form.appFormRef.current, pickerRef.current)
  }

  async function uploadFirst(file: File) {
    await image.upload(file, goOn)
    image.endUpload()
  }

  return (
    <div ref={pickerRef} className={classNames(styles.picker, className)}>
      <p className={styles.label}>
        {image.item?.title && <bdi className={styles.face}>{image.item.title}</bdi>}
        {i18n.get('AppDetails_GroupPhoto_text')}
      </p>
      {hasHistory ? (
        <div className={styles.row}>
          <ImagePicker
            value={image.ownImageUrl}
            isActive={Boolean(image.ownImageUrl) && image.isOwnUploadCurrent}
            onSelectPicture={open => {
              // The user's own upload is put back at once, without opening the picker; the tap
              // opens it only if there is none to restore or an upload is under way.
              if (!image.canRestoreOwnUpload || isUploading) return open()
              image.restoreOwnUpload()
              goOn()
            }}
            onClickDispatch={onUploadClick}
            switchPictureCallback={() => onUploadResult?.('click')}
            upload={file => image.upload(file, goOn)}
            uploadFinally={image.endUpload}
          />
          <RecentUploadsStrip
            nodeImageData={image.item?.imgData}
            nodePath={image.item?.path}
            uploading={isUploading}
            uploaded={image.isOwnUploadCurrent}
            onItemClick={(filename, path, id) => {
              image.pickRecent({ filename, path }, id)
              goOn()
            }}
          />
        </div>
      ) : (
        <Button
          type="secondary"
          size="large"
          block
          icon={isUploading ? undefined : 'base-upload'}
          loading={isUploading}
          onClick={() => {
            onUploadClick?.()
            requireLogin('none', () => takePhoto(file => void uploadFirst(file)))
          }}
        >
          {i18n.get('AppDetails_Upload_Button')}
        </Button>
      )}
    </div>
  )
}

/** Shows the group picture again, so that one sees the face with its new picture. */
function scrollToForm(form: HTMLElement | null, picker: HTMLElement | null) {
  if (!form || !picker) return
  const distance = picker.getBoundingClientRect().top - form.getBoundingClientRect().top
  // Scrolls only if the picker starts less than one form width below the form's top: with a form
  // 360 wide, a distance of 300 scrolls and 500 does not.
  if (distance < form.offsetWidth) form.scrollIntoView({ behavior: smoothScroll(), block: 'start' })
}

/** Whether faces are filled below the form, by a picker, instead of beside each face. */
function useHasFacePicker(formNode: FormItem[]): boolean {
  // GroupPhotoFormItem compares with the same value when it picks FaceChooser, so change the two
  // together.
  const isTest = useStore(commercialStore, state => state.groupPhotoUITest === 'Test_v1')
  return isTest && formNode.some(({ type }) => type === 'groupPhoto')
}
