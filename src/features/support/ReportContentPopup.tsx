/*
 * Lets the user report content or say that it isn't for them, in one sheet with a single choice
 * across both lists. Submitting sends the choice and waits for the answer. Only after a success is
 * the content marked as having feedback, the sheet closed and, for one particular reason, the
 * app's removal announced to the feeds. A failure is logged and shown, and the sheet stays open
 * with the choice kept.
 */
import { useState } from 'react'
import { liveApps } from '#/domain/apps/liveApps'
import { REPORT_REASONS, type ReportReason, ReportResourceType } from '#/domain/posts/model/reportReasons'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id, PublicationId, UserId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { PartToast, Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import {
  FEEDBACK_REASONS,
  type FeedbackReason,
  HIDE_APP_TYPE,
  sendNegativeFeedback,
} from './model/negativeFeedback'
import styles from './ReportContentPopup.module.css'

/**
 * Compared with `tag_id` from the tracking props, which thus also decides whether the feed is told
 * to hide an app.
 */
const MAIN_FEED_TAG = 'All'

export interface ReportContentPopupProps {
  type: ReportResourceType
  /**
   * Optional, as is the author, but nothing is sent unless both are there.
   */
  resourceId?: Id
  authorId?: UserId
  /** When an app is reported. */
  pubId?: PublicationId
  /** Unsafe content can only be reported: whether it is to one's taste is not asked. */
  isNSFW?: boolean
  trackProps?: { tag_id?: string }
  colorMode?: 'light' | 'dark'
}

/** At most one of the two is chosen. */
interface Choice {
  /**
   * Each tap replaces the whole object, so choosing a feedback reason drops the report reason and
   * the other way round.
   */
  feedback?: FeedbackReason
  report?: ReportReason
}

const close = () => popStack(PopupId.ReportContentPopup)

/** A sheet for reporting something, or for saying that it isn't for the user. */
export function ReportContentPopup({
  type,
  resourceId,
  authorId,
  pubId = '',
  isNSFW = false,
  trackProps,
  colorMode = 'light',
}: ReportContentPopupProps) {
  // Holds the very objects from the two reason lists: the options are marked as selected by
  // identity, so a copy would not match.
  const [choice, setChoice] = useState<Choice>({})
  const [isSending, setIsSending] = useState(false)
  const isApp = type === ReportResourceType.App

  // Resolves to whether the server took it. A failed request is answered with false instead of a
  // rejection, so `submit` can go on and end the loading state.
  async function send(): Promise<boolean> {
    if (!resourceId || !authorId) {
      Toast.error(i18n.get('Common_Try_Later_Toast'))
      return false
    }
    // Undefined when a report reason was chosen. `sendNegativeFeedback` then fills in its default,
    // 7.
    const feedbackType = choice.feedback?.feedbackType
    // Both ways to fail end in one value: a reply whose code isn't 0, or the error itself. The
    // empty object stands in for a rejection without a reason, which would otherwise pass as a
    // success.
    const failure = await sendNegativeFeedback({
      type,
      resourceId,
      authorId,
      feedbackType,
      reason: choice.report,
    }).then(
      reply => (reply.code === 0 ? undefined : reply),
      error => error ?? {},
    )
    if (failure) {
      logger.error(LogCategory.BASIC, 'A report was not sent', failure)
      Toast.error(errorText(failure))
    }
    return !failure
  }

  // Records in the local stores that feedback exists, without asking the server again. An app is
  // marked under its publication id, a generated result on the current task, and other types are
  // left alone.
  function markReported() {
    if (isApp) liveApps.set(pubId, { existsFeedback: true })
    if (type !== ReportResourceType.Generated) return
    // Read at the moment of the call instead of through the hook, so the sheet doesn't render
    // again whenever tasks change.
    const { changeTasks, currentTaskId } = useTaskStore.getState()
    changeTasks(task => (task.id === currentTaskId ? { existsFeedback: true } : undefined))
  }

  function updateFeeds() {
    // The type is 3 only for the last reason of the app group. The other reasons are sent but
    // leave the feed as it is.
    const hidesApp = isApp && choice.feedback?.feedbackType === HIDE_APP_TYPE
    if (hidesApp && trackProps?.tag_id === MAIN_FEED_TAG) contentEvents.emit('appHidden', { appId: pubId })
  }

  async function submit() {
    setIsSending(true)
    const isSent = await send()
    setIsSending(false)
    // Everything below depends on a success. After a failure the button is free again and the same
    // choice can be sent once more.
    if (!isSent) return
    markReported()
    PartToast.toast(i18n.get('Feedback_Success_Toast3'))
    close()
    // Comes after the call to close, so the sheet is already asked to go when the feeds hear of
    // the hidden app.
    updateFeeds()
  }

  const hasChosen = Boolean(choice.feedback || choice.report)
  const isDark = colorMode === 'dark'
  // Outside the app, or for unsafe content, the tiles are left out. Only report reasons can be
  // chosen then, and `choice.feedback` stays unset.
  return (
    <div className={styles.sheet} data-tone={isDark ? 'night' : undefined}>
      <SheetHeader title={i18n.get('PostDetails_More_Report_Action')} onClose={close} />
      {platform.isInApp && !isNSFW && (
        <>
          <h3 className={styles.heading}>{i18n.get('Feedback_No_Interested')}</h3>
          <div className={styles.tiles}>
            {FEEDBACK_REASONS[isApp ? 0 : 1].map(feedback => (
              <OptionItem
                key={feedback.feedbackType}
                option={feedback}
                selected={choice.feedback === feedback}
                onClick={() => setChoice({ feedback })}
                renderOption={({ icon, title }) => (
                  <>
                    <SvgIcon icon={icon} size={28} />
                    {title()}
                  </>
                )}
              />
            ))}
          </div>
          <h3 className={styles.heading}>{i18n.get('Feedback_Content_Reason')}</h3>
        </>
      )}
      <div className={styles.rows}>
        {REPORT_REASONS.map(report => (
          <OptionItem
            key={report.key}
            option={report}
            selected={choice.report === report}
            optionClassName={styles.row}
            onClick={() => setChoice({ report })}
            renderOption={({ title }) => (
              <>
                {i18n.get(title)}
                <SvgIcon
                  icon="base-check"
                  size={20}
                  className={classNames(styles.check, choice.report === report && styles.shown)}
                />
              </>
            )}
          />
        ))}
      </div>
      <Button
        size="large"
        block
        className={styles.button}
        disabled={!hasChosen}
        loading={isSending}
        onClick={submit}
      >
        {i18n.get('Search_Delete_Popup_Confirm')}
      </Button>
    </div>
  )
}
