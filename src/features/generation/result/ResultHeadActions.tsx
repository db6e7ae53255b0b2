/*
 * Chooses the header buttons for a result by the state of its task: a finished one gets the full
 * set, a failed one can only be deleted, and any other gets nothing. Within the full set the
 * platform, the user scene and the picture's shape decide which button takes the main place.
 * Pressing a button hands the result to an action or opens a popup for it.
 */
import { useStore } from 'zustand'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { askToDeleteResult } from '#/domain/runs/actions/askToDeleteResult'
import { canBePosted, postResult } from '#/domain/runs/actions/postResult'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { openResultPoster, shareResult } from '#/domain/runs/actions/shareResult'
import type { Result } from '#/domain/runs/model/readResult'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { addToWhatsApp } from '#/domain/share/hostShare'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { videoDownloadQueueStore } from '#/domain/share/videoDownloadQueueStore'
import type { Id } from '#/foundation/api/records/common'
import { UserScene } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import styles from './ResultHeadActions.module.css'

const STICKER_WIDTH = '512'

interface ResultHeadActionsProps {
  image: Result
  postPublishCommentOptions?: { relatedResourceId: Id }
  /** Takes the place of the usual way to save it. */
  onSave?: () => void
}

/** What the header offers for a result, or for a run that came to nothing. */
export function ResultHeadActions(props: ResultHeadActionsProps) {
  // The hooks live in FinishedActions, so they run only for a finished result and the early
  // returns here break no rule of hooks.
  const { task } = props.image
  if (task.isSuccess) return <FinishedActions {...props} />
  if (task.state !== TaskState.FAILURE) return null
  return (
    <HeaderButton
      icon="base-delete"
      aria-label={i18n.get('Tasklist_More_Delete_Button')}
      onClick={() => askToDeleteResult(props.image)}
    />
  )
}

/** Report, share, post, and above all keep a result. */
function FinishedActions({ image, postPublishCommentOptions, onSave }: ResultHeadActionsProps) {
  // For a sticker this runs from the small download button, otherwise from the main one.
  const save = onSave ?? (() => void saveResult(image))
  const task = image.task
  // The selector returns a plain boolean, so a change to another entry in the queue does not
  // redraw the header. It is true only while an entry with this image's id is loading.
  const isSaving = useStore(videoDownloadQueueStore, ({ videoDownloadQueue }) =>
    videoDownloadQueue.some(({ id, isLoading }) => id === image.id && isLoading),
  )
  // Feedback on the picture or on its task is enough to take the report button away.
  const hasFeedback = image.existsFeedback || task.existsFeedback
  // Inside the app, a 512 by 512 picture of the Emoji scene qualifies and a 512 by 768 one does
  // not. The button for more actions needs the opposite platform, so the two never stand together.
  const isSticker = platform.isInApp && image.userScene === UserScene.Emoji && isSquare(image)
  // A film passes false here; the hook itself is called either way, as React requires.
  useScreenshotAnswer(() => offerPoster(image), !isVideoFileName(image.image))

  return (
    <>
      {!hasFeedback && (
        <HeaderButton
          icon="base-report"
          aria-label={i18n.get('Common_Report_Action')}
          onClick={() => report(image)}
        />
      )}
      <HeaderButton
        icon="base-share"
        aria-label={i18n.get('Business_Share_Action')}
        onClick={() => shareResult(image)}
      />
      {canBePosted(image) && (
        <HeaderButton
          icon="base-post"
          aria-label={i18n.get('ResultPage_Post_Button')}
          onClick={() => postResult(image, postPublishCommentOptions)}
        />
      )}
      {isSticker && (
        <HeaderButton icon="base-download" aria-label={i18n.get('Business_Download_Action')} onClick={save} />
      )}
      {!platform.isInApp && (
        <HeaderButton
          icon="base-more"
          aria-label={i18n.get('Business_More_Action')}
          onClick={() => openMore(image)}
        />
      )}
      {isSticker ? (
        // Beside all the others there is no room for its words.
        <Button
          type="dark_primary"
          icon="social-whatsApp-line"
          aria-label={i18n.get('ResultPage_WhatsApp_Button')}
          className={styles.save}
          onClick={() => addToWhatsApp(cdnImageUrl(image.url, { resize: STICKER_WIDTH }))}
        />
      ) : (
        <Button
          type="dark_primary"
          icon="base-download"
          loading={isSaving}
          className={styles.save}
          onClick={save}
        >
          {i18n.get('Business_Download_Action')}
        </Button>
      )}
    </>
  )
}

function report({ id, user }: Result) {
  // authorId stays undefined for a result without a user.
  openStack(PopupId.ReportContentPopup, {
    colorMode: 'dark',
    type: ReportResourceType.Generated,
    resourceId: id,
    authorId: user?.userId,
  })
}

function openMore(image: Result) {
  openStack(PopupId.TaskAction, {
    imageInfo: image,
    taskSuccess: true,
    // Neither call is awaited: the popup is told to close at once, while the saving goes on.
    downloadFunc: () => {
      void saveResult(image)
      void popStack(PopupId.TaskAction)
    },
  })
}

/**
 * Compares exactly, so a single pixel of difference makes it no sticker.
 */
const isSquare = ({ width, height }: Result) => width === height

/** Offers a poster after a screenshot: the picture was meant for somebody else. */
function offerPoster(image: Result) {
  // The screenshot is reported even when an open share popup keeps the poster away.
  trackScreenPrint(image.traceId)
  if (!isPopupOpen(PopupId.Share2AppPopup)) void openResultPoster(image)
}
