/*
 * Shows a finished emoji with actions to save, post, recreate or send it to WhatsApp. The picture
 * comes either as a prop or from the task store, where a composite task listed ahead of the
 * `after` task is awaited. Until there is a picture the wait is rendered, and a failed composite
 * raises a toast and closes the popup.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { postResult } from '#/domain/runs/actions/postResult'
import { recreate } from '#/domain/runs/actions/recreate'
import { saveResult } from '#/domain/runs/actions/saveResult'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { addToWhatsApp } from '#/domain/share/hostShare'
import type { Id, TaskId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { errorText } from '#/foundation/net/errorText'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { FinishedPicture } from '../result/FinishedPicture'
import { ToolWait } from '../result/ToolWait'
import styles from './EmojiResult.module.css'

const STICKER_WIDTH = '512'

export interface EmojiResultProps {
  /** The finished emoji; or, while it is being put together, the newest task before it. */
  imageInfo?: Result
  /**
   * Needed only without imageInfo: it marks the place in the task list ahead of which the
   * composite is looked for.
   */
  after?: TaskId
  trackParams?: { imageEditSource: string }
  postPublishCommentOptions?: { relatedResourceId: Id }
}

const close = () => void popStack(PopupId.EmojiResult)
const FROM_EDITOR = { imageEditSource: 'auto_enter' }

/** The emoji with its words: kept, posted, or sent on as a sticker. */
export function EmojiResult({
  imageInfo,
  after,
  trackParams = FROM_EDITOR,
  postPublishCommentOptions,
}: EmojiResultProps) {
  const { imageEditSource } = trackParams
  const awaited = useTaskStore(({ tasks }) => {
    // The list is read with the newest first: for ids 9, 8, 7 and `after` 8, only 9 is looked at.
    // An id that is not in the list gives -1, and slice(0, undefined) then searches all tasks.
    const end = tasks.findIndex(({ id }) => id === after)
    return tasks.slice(0, end < 0 ? undefined : end).find(({ type }) => type === TaskType.COMPOSITE_GENERATE)
  })
  // The wait is given the trace id of the earlier emoji run, which is known before the composite
  // task shows up in the store. It is undefined if `after` matches no task.
  const emojiRun = useTaskStore(({ tasks }) => tasks.find(({ id }) => id === after)?.traceId)
  const hasFailed = !imageInfo && awaited?.state === TaskState.FAILURE
  useServerWord(awaited, imageInfo !== undefined || awaited?.isDone === true)

  // There is no cleanup on purpose of that late answer: the handler stays on the window after
  // unmounting, and a new source replaces it.
  useEffect(() => {
    // The host answers when the other app has taken the sticker, maybe long after this screen.
    window.trackWhatsAppEmojiResult = isSuccess =>
      tracker.action.add_whatsapp_result({ source: imageEditSource, is_success: isSuccess })
  }, [imageEditSource])

  // Closing changes the popup stack, so it has to happen in an effect and not while rendering.
  useEffect(() => {
    if (!hasFailed) return
    Toast.error(errorText(awaited?.respCode))
    close()
  }, [hasFailed, awaited])

  // A picture passed in wins over the store. A task that ended without success yields none, so the
  // wait is still rendered until the effect above has closed the popup.
  const image = imageInfo ?? (awaited?.isSuccess ? awaited.images[0] : undefined)
  if (!image) return <ToolWait task={awaited} traceId={emojiRun} onLeave={close} />
  const { width, height } = image
  const save = () => void saveResult(image, 'emojiResult')

  function addSticker(picture: Result) {
    tracker.action.add_whatsapp_button_click({ source: imageEditSource })
    // Only the sticker is asked for at the reduced width; saving and posting hand over the result
    // itself.
    addToWhatsApp(cdnImageUrl(picture.url, { resize: STICKER_WIDTH }))
  }

  // The sticker button needs both the app around the page and a square picture: 1024 by 1024 gets
  // it, 1024 by 1536 does not.
  return (
    <FinishedPicture
      image={image}
      origin="emojiResult"
      userScene="emoji"
      onBack={close}
      onSave={save}
      actions={[
        {
          icon: 'base-download',
          text: i18n.get('Business_Download_Action'),
          onClick: save,
        },
        {
          icon: 'base-post',
          text: i18n.get('ResultPage_Post_Button'),
          onClick: () => postResult(image, postPublishCommentOptions),
        },
        {
          icon: 'base-reGenerate',
          text: i18n.get('ResultPage_Recreate_Button'),
          onClick: () => recreate(image, { hasInitParam: true }),
        },
      ]}
    >
      {platform.isInApp && width === height && (
        <Button
          type="dark_secondary"
          icon="social-whatsApp-fill"
          className={styles.sticker}
          onClick={() => addSticker(image)}
        >
          {i18n.get('AddWhatsApp_Button_Text')}
        </Button>
      )}
    </FinishedPicture>
  )
}
