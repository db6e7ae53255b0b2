/*
 * Shows the one video of a form input and takes a new one from the user. A chosen file is checked
 * for size and then for length, and a problem ends in a toast that leaves the present video as it
 * is. A file that passes goes to `send` of `useLocalUpload`, whose local address replaces the
 * stored one on screen until the upload has ended. The button for another try calls `send`
 * directly, since the kept file has already passed the checks.
 */
import { type ReactNode, useRef } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { i18n } from '#/foundation/i18n/i18n'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { FileInput, type FileInputHandle } from '#/ui-kit/controls/FileInput'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { VideoPlayer } from '#/ui-kit/media/VideoPlayer'
import { useLocalUpload } from '../useLocalUpload'
import styles from './FaceVideoUploader.module.css'

/**
 * Counted in units of 1024 * 1024 bytes, so the limit is 5,242,880 bytes. The number also goes
 * into the text of the toast.
 */
const MAX_MB = 5
const MAX_SECONDS = 15

interface FaceVideoUploaderProps {
  /** Address of the present video. */
  value?: string
  aspectRatio?: number
  upload: (file: File) => Promise<UploadAnswer | undefined>
  /**
   * Runs after `upload` has resolved, also with a refusal. A file that fails the checks never gets
   * that far.
   */
  uploadFinally?: () => void
  emptyNode?: ReactNode
  className?: string
}

/** The place of one short video in a form. */
export function FaceVideoUploader({
  value,
  aspectRatio = 1,
  upload,
  uploadFinally,
  emptyNode,
  className,
}: FaceVideoUploaderProps) {
  const inputRef = useRef<FileInputHandle>(null)
  const { sending, failed, send } = useLocalUpload(upload, uploadFinally)
  // The file on its way wins over the stored video. After a failed upload `sending` is empty
  // again, so the stored video returns, or the empty tile where there was none.
  const shown = sending?.address ?? value

  const open = () => requireLogin('none', () => inputRef.current?.select())

  async function receive(file?: File) {
    if (!file) return
    const problem = await findProblem(file)
    if (!problem) return send(file)
    inputRef.current?.clear()
    Toast.error(problem)
  }

  return (
    <FileInput
      ref={inputRef}
      media="video"
      className={classNames(styles.box, className)}
      onChange={file => void receive(file)}
    >
      {shown && (
        <div className={styles.preview} style={{ aspectRatio }}>
          <VideoPlayer
            key={shown}
            src={shown}
            autoPlay={!wantsLessMotion()}
            loop
            isBuildBottom
            controls={!sending}
          />
          {sending && (
            <span className={styles.busy}>
              <Spinner size={28} color="white" />
            </span>
          )}
        </div>
      )}
      {!shown && (
        <PictureTile size={100} className={styles.empty} onClick={open}>
          {emptyNode ?? (
            <>
              <SvgIcon icon="video" size={24} />
              {i18n.get('Build_BuildPage_FaceVideo')}
            </>
          )}
        </PictureTile>
      )}
      {shown && !sending && (
        <Button type="function" size="small" icon="base-change" onClick={open}>
          {i18n.get('Remix_Change_Button')}
        </Button>
      )}
      {failed && (
        <Button type="secondary" size="small" icon="base-reGenerate" onClick={() => send(failed.file)}>
          {i18n.get('Chatbot_Message_Try_Again')}
        </Button>
      )}
    </FileInput>
  )
}

/** Why the video cannot be taken, in words for the user. */
async function findProblem(file: File): Promise<string | undefined> {
  // Size comes first because it is known without opening the file. A file of exactly the limit
  // passes.
  if (file.size > MAX_MB * 1024 * 1024) {
    return i18n.get('AppDetails_Form_VideoOversize_Toast', { number: MAX_MB })
  }
  // A failed read turns into undefined, which must stay apart from 0: undefined is refused as
  // unreadable, while 0 passes the limit below.
  const seconds = await readMediaDuration(file).catch(() => undefined)
  if (seconds === undefined) return i18n.get('VIDEO_REQUIREMENT_ERROR')
  // Fractions count: 15 seconds pass, 15.2 do not.
  if (seconds > MAX_SECONDS) return i18n.get('FaceSwap_Video_Duration_Error', { duration: MAX_SECONDS })
}

/** Seconds of a video; 0 when it has no end. Fails when it cannot be read. */
function readMediaDuration(file: File): Promise<number> {
  const address = URL.createObjectURL(file)
  // An audio element reads the length of a video as well, and it is never attached to the page.
  const element = new Audio()
  element.preload = 'metadata'
  return new Promise<number>((resolve, reject) => {
    // NaN becomes 0, so that the caller has a number to compare. The handlers are in place before
    // `src` starts the loading, and the address is released only after one of them has settled the
    // promise.
    element.onloadedmetadata = () => resolve(Number.isNaN(element.duration) ? 0 : element.duration)
    element.onerror = () => reject(new Error(`The video could not be read: ${element.error?.message}`))
    element.src = address
  }).finally(() => URL.revokeObjectURL(address))
}
