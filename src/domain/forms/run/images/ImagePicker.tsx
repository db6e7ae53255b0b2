import { requireLogin } from '#/account/requireLogin'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { i18n } from '#/foundation/i18n/i18n'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { useLocalUpload } from '../useLocalUpload'
import styles from './ImagePicker.module.css'

interface ImagePickerProps {
  /** Address of the present picture. */
  value?: string
  /** Gets a picture that passed the checks. A failure is told by whoever uploads; here it can be tried again. */
  upload: (file: File) => Promise<UploadAnswer | undefined>
  uploadFinally?: () => void
  /** Called in place of opening the dialog, for a choice before it. */
  onSelectPicture?: (open: () => void) => void
  /** The dialog is open. */
  switchPictureCallback?: () => void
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
  value,
  upload,
  uploadFinally,
  onSelectPicture,
  switchPictureCallback,
  onClickDispatch,
  isInGroupPhoto = false,
  isActive = false,
  className,
}: ImagePickerProps) {
  const { sending, failed, send } = useLocalUpload(upload, uploadFinally)

  function open() {
    onClickDispatch?.()
    requireLogin('none', () => {
      if (sending) return
      takePhoto(file => void send(file))
      switchPictureCallback?.()
    })
  }

  function choose() {
    if (onSelectPicture) onSelectPicture(open)
    else open()
  }

  const change = { 'aria-label': i18n.get('Remix_Change_Button'), onClick: choose } as const
  const shown = sending?.address ?? value
  return (
    <>
      <div className={classNames(styles.picker, className)} aria-busy={sending !== undefined}>
        {shown ? (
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
          <PictureTile className={classNames(styles.place, styles.empty)} onClick={choose}>
            <span className={styles.invitation}>
              <SvgIcon icon="base-camera" size={24} />
              {i18n.get('PostDetails_Upload_Button')}
            </span>
          </PictureTile>
        )}
      </div>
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
