/*
 * Follows one run in the task store by its trace id and acts when that run is over. Success opens
 * the text popup on the run's first image and asks for this popup to be closed once it is covered;
 * failure raises a toast and turns the page into an error view with a button to try again. A run
 * started meanwhile from the form replaces the followed id, so the page waits for that one
 * instead.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { recreate } from '#/domain/runs/actions/recreate'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id, TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { closeOnceCovered, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { ToolWait } from '../result/ToolWait'
import styles from './EmojiAppResult.module.css'

export interface EmojiAppResultProps {
  trackId: TraceId
  postPublishCommentOptions?: { relatedResourceId: Id }
}

const close = () => void popStack(PopupId.EmojiAppResult)

/**
 * The first pop is awaited before the second starts, so the result goes before the form that lies
 * under it.
 */
async function leave() {
  await popStack(PopupId.EmojiAppResult)
  await popStack(PopupId.AppDetail)
}

/** Waits for an emoji, and leads on to the words that belong to it. */
export function EmojiAppResult({ trackId, postPublishCommentOptions }: EmojiAppResultProps) {
  // The prop gives only the first value. Later runs arrive through the event below, and a changed
  // prop alone would not move this state.
  const [followed, setFollowed] = useState(trackId)
  const task = useTaskStore(({ tasks }) => tasks.find(({ traceId }) => traceId === followed))
  const hasFailed = task?.state === TaskState.FAILURE
  useServerWord(task, task?.isDone === true)

  // The form that was opened from here has started another run.
  useEffect(() => contentEvents.on('emojiRunStarted', ({ trackId: next }) => setFollowed(next)), [])

  // As an effect event it sees the newest task and outcome, while the effect below depends on
  // isOver alone. With the task as a dependency, each store update of a finished run could open
  // the text popup again.
  const end = useEffectEvent(() => {
    if (!task) return
    useTaskStore.setState({ currentTaskId: task.id })
    if (hasFailed) {
      Toast.error(errorText(task.respCode))
      return
    }
    const [image] = task.images
    openStack(PopupId.EditTextPopup, {
      imageUrl: cdnImageUrl(image.stillUrl),
      imageId: image.id,
      postPublishCommentOptions,
    })
    closeOnceCovered(PopupId.EmojiAppResult)
  })
  const isOver = task?.isDone === true
  // isOver falls back to false while a newly followed run is unfinished, so the end of that run
  // triggers this effect again.
  useEffect(() => {
    if (isOver) end()
  }, [isOver])

  function createAgain() {
    if (!task) return
    const { isVIP, isPremiumVIP } = useCreditsStore.getState()
    // One of the two memberships or hasCredits() is enough. Otherwise the purchase popup opens and
    // no run is started.
    if (isVIP || isPremiumVIP || hasCredits())
      recreate(task.images[0], { hasInitParam: true, source: 'emojiAppGenerateResult' })
    else openPurchasePopup(PaymentLocation.generate)
  }

  // Success stays on this branch too: the wait remains on screen while the text popup opens over
  // it.
  if (!hasFailed) return <ToolWait task={task} traceId={followed} onLeave={() => void leave()} />
  return (
    <div className={styles.page} data-tone="night">
      <Header onBack={close} />
      <div className={styles.failed}>
        <ErrorView type={ErrorViewType.Task_Orvo_Error} imageSize="large" />
        <Button type="dark_secondary" size="large" icon="base-reGenerate" onClick={createAgain}>
          {i18n.get('ResultPage_Recreate_Button')}
        </Button>
      </div>
    </div>
  )
}
