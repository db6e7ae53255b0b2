import { type CSSProperties, type MouseEvent, type ReactNode, useRef, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { usePhotoDrop } from '#/domain/forms/photos/usePhotoDrop'
import type { SizePreset } from '#/foundation/config/formConstants'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useLocalUpload } from '../useLocalUpload'
import styles from './PhotoBox.module.css'

/** Who only passes by wants nothing. */
const REST_MS = 250

interface PhotoBoxProps {
  /** Address of the present picture. */
  value?: string
  /** The result's shape, which the photo is cropped to. */
  sizeInfo: SizePreset
  upload: (file: File) => Promise<UploadAnswer | undefined>
  uploadFinally?: () => void
  /** What an empty place asks for. */
  invitation?: TextKey
  /** A photo is on its way, also if it was sent from elsewhere. */
  isBusy?: boolean
  /** The user wants to choose a photo, signed in or not. */
  onClickDispatch?: () => void
  /** The dialog is open. */
  switchPictureCallback?: () => void
  /** Lies over the photo. */
  children?: ReactNode
  /** Photos that are here already. They show while the pointer rests on the place. */
  recent?: (close: () => void) => ReactNode
}

/** The place of one photo where there is room for it. Photos can also be dropped there. */
export function PhotoBox(props: PhotoBoxProps) {
  const { value, sizeInfo, upload, uploadFinally, invitation = 'PostDetails_Upload_Button', recent } = props
  const { sending, failed, send } = useLocalUpload(upload, uploadFinally)
  const isBusy = props.isBusy || sending !== undefined
  const [offered, setOffered] = useState<'pointer' | 'keys'>()
  /** Whoever has pressed has chosen: what lies below isn't covered, though the pointer still rests here. */
  const hasPressed = useRef(false)
  function take(file: File) {
    if (!isBusy) void send(file)
  }

  const { isOver, target } = usePhotoDrop(file => requireLogin('none', () => take(file)))
  const shown = sending?.address ?? value

  function pick() {
    hasPressed.current = offered !== 'keys'
    setOffered(undefined)
    props.onClickDispatch?.()
    requireLogin('none', () => {
      if (isBusy) return
      takePhoto(take)
      props.switchPictureCallback?.()
    })
  }

  function press({ detail }: MouseEvent) {
    // A key press is a click without a pointer: nothing has been offered yet.
    if (detail === 0 && recent) setOffered('keys')
    else pick()
  }

  const box = (
    <button
      type="button"
      {...target}
      aria-label={shown && i18n.get('Remix_Change_Button')}
      aria-busy={isBusy}
      className={classNames(styles.box, isOver && styles.over)}
      style={{ '--ratio': sizeInfo.width / sizeInfo.height } as CSSProperties}
      onClick={press}
      onPointerLeave={() => {
        hasPressed.current = false
      }}
    >
      {shown && <img src={shown} alt="" draggable={false} className={styles.picture} />}
      {shown && props.children}
      {(isOver || !shown) && (
        <span className={classNames(styles.invitation, shown && styles.veil)}>
          <SvgIcon icon={isOver ? 'base-download' : 'base-upload'} size={28} />
          {i18n.get(isOver ? 'FormV2_Drag_Image' : invitation)}
        </span>
      )}
      {isBusy && !isOver && (
        <span className={classNames(styles.invitation, styles.veil)}>
          <Spinner size={28} color="currentColor" />
          {i18n.get('FormV2_Upload_Wait')}
        </span>
      )}
      {shown && !isBusy && !isOver && (
        <span className={styles.change}>
          <SvgIcon icon="base-change" size={18} />
        </span>
      )}
    </button>
  )
  return (
    <>
      {recent ? (
        <Popover
          trigger={offered === 'keys' ? 'click' : 'hover'}
          mouseEnterDelay={REST_MS}
          scroll
          aria-label={i18n.get('Business_Recent_Action')}
          popupVisible={offered !== undefined && !isBusy && !isOver}
          onVisibleChange={isVisible => setOffered(isVisible && !hasPressed.current ? 'pointer' : undefined)}
          popup={() => (
            <div className={styles.choice}>
              <h3 className={styles.title}>{i18n.get('Business_Recent_Action')}</h3>
              {recent(() => setOffered(undefined))}
              {offered === 'keys' && (
                <Button size="small" type="secondary" icon="base-upload" block onClick={pick}>
                  {i18n.get('PostDetails_Upload_Button')}
                </Button>
              )}
            </div>
          )}
        >
          {box}
        </Popover>
      ) : (
        box
      )}
      {failed && (
        <Button size="small" type="function" icon="base-reGenerate" onClick={() => void send(failed.file)}>
          {i18n.get('Chatbot_Message_Try_Again')}
        </Button>
      )}
    </>
  )
}
