import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { checkPictureFile } from '#/domain/forms/photos/checkPictureFile'
import { i18n } from '#/foundation/i18n/i18n'
import { FileUploader, type FileUploaderHandle } from '#/foundation/media/FileUploader'
import { classNames } from '#/ui-kit/classNames'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { useLocalUpload } from '../useLocalUpload'
import styles from './ImagePicker.module.css'

const UPLOAD_ICON = <SvgIcon icon="base-upload" size={20} />

interface ImagePickerProps {
  ref?: Ref<{ click: () => void }>
  /** Address of the present picture. */
  value?: string
  /** Gets a picture that passed the checks. A failure is told by whoever uploads; here it can be tried again. */
  upload: (file: File) => Promise<unknown>
  uploadFinally?: () => void
  emptyNode?: ReactNode
  emptyNodeClassName?: string
  /** Shows the empty node although there is a picture. */
  forceRenderEmptyNode?: boolean
  /** Called in place of opening the dialog, for a choice before it. */
  onSelectPicture?: (open: () => void) => void
  onCancelSelectPicture?: () => void
  /** The dialog is open. */
  switchPictureCallback?: () => void
  /** Called for a signed-in user in place of opening the dialog. */
  onClickFunc?: () => void
  /** The user wants to choose a picture, signed in or not. */
  onClickDispatch?: () => void
  /** There, only the badge changes the picture. */
  isInGroupPhoto?: boolean
  /** The present picture is the one that a run takes. */
  isActive?: boolean
  className?: string
}

/** The place of one picture in a form. */
export function ImagePicker({
  ref,
  value,
  upload,
  uploadFinally,
  emptyNode = UPLOAD_ICON,
  emptyNodeClassName,
  forceRenderEmptyNode = false,
  onSelectPicture,
  onCancelSelectPicture,
  switchPictureCallback,
  onClickFunc,
  onClickDispatch,
  isInGroupPhoto = false,
  isActive = false,
  className,
}: ImagePickerProps) {
  const uploaderRef = useRef<FileUploaderHandle>(null)
  const { sending, failed, send } = useLocalUpload(upload, uploadFinally)
  useImperativeHandle(ref, () => ({ click: () => uploaderRef.current?.select() }))

  function open() {
    onClickDispatch?.()
    requireLogin('none', () => {
      if (sending) return
      if (onClickFunc) return onClickFunc()
      uploaderRef.current?.select()
      switchPictureCallback?.()
    })
  }

  function choose() {
    if (onSelectPicture) onSelectPicture(open)
    else open()
  }

  function receive(file: File) {
    if (!checkPictureFile(file)) void send(file)
  }

  const change = { 'aria-label': i18n.get('Remix_Change_Button'), onClick: choose } as const
  const shown = sending?.address ?? (forceRenderEmptyNode ? undefined : value)
  return (
    <>
      <FileUploader
        ref={uploaderRef}
        accept={ACCEPTED_MIME_TYPES.image}
        className={classNames(styles.picker, className)}
        onChange={receive}
        onCancelSelectPicture={onCancelSelectPicture}
        prefixNode={
          shown ? (
            <PictureTile
              src={shown}
              isChosen={isActive}
              className={styles.place}
              {...(!isInGroupPhoto && change)}
            >
              {sending ? (
                <span className={styles.busy}>
                  <Spinner size={24} color="white" />
                </span>
              ) : (
                <PictureBadge className={styles.change} {...(isInGroupPhoto && change)}>
                  <SvgIcon icon="base-change" size={14} />
                </PictureBadge>
              )}
            </PictureTile>
          ) : (
            <PictureTile
              className={classNames(styles.place, styles.empty, emptyNodeClassName)}
              onClick={choose}
            >
              {emptyNode}
            </PictureTile>
          )
        }
      />
      {failed && (
        <PictureTile src={failed.address} className={styles.failed} onClick={() => send(failed.file)}>
          <span className={styles.retry}>
            <SvgIcon icon="base-reGenerate" size={20} />
            {i18n.get('Chatbot_Message_Try_Again')}
          </span>
        </PictureTile>
      )}
    </>
  )
}
