/*
 * Shows the comments of one app in a sheet: a header with their number, the list, and the bar to
 * write in. The list and the bar get no comments through props; both stand inside one
 * `CommentStoreProvider`, which is told here what the comments belong to. Around it lies the
 * tracking provider, so everything in the sheet can read the app's recommendation trace.
 */
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { useApp } from '#/domain/apps/liveApps'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { CommentInputBar } from '#/domain/posts/comments/CommentInputBar'
import { CommentList } from '#/domain/posts/comments/CommentList'
import { RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import { CommentStoreProvider } from '#/domain/posts/comments/useCommentStore'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import styles from './CommentFactsView.module.css'

/**
 * What the opener hands over to show the sheet.
 */
export interface CommentFactsViewProps {
  app: Publication
  /**
   * A comment to be put at the top: 'c7' becomes the list ['c7'], and without one the list is
   * empty.
   */
  topCommentId?: Id
}

/** The comments of an app in a sheet, with the bar to write one at its end. */
export function CommentFactsView({ app, topCommentId }: CommentFactsViewProps) {
  // Reads the app through `useApp` rather than straight from the props. `id` is that of the
  // publication, which the comments are tied to, while `resource.id` is that of the app, used for
  // the trace and as `relatedAppId`. A missing count is shown as 0.
  const { id, resource, user, commentTotalNum = 0 } = useApp(app)
  return (
    <TrackingParamsProvider value={{ aiRecTraceInfo: getTraceInfo(resource.id) || resource.aiRecTraceInfo }}>
      <CommentStoreProvider
        init={{
          relatedResourceId: id,
          relatedResourceType: RelatedResourceType.Creator,
          relatedAppPubId: id,
          relatedAppId: resource.id,
          appCategory: getAbilityName(app),
          topIds: topCommentId ? [topCommentId] : [],
        }}
      >
        <div className={styles.sheet}>
          <div className={styles.head}>
            <SheetHeader
              title={
                <span aria-live="polite" aria-atomic>
                  {i18n.get('Comment_Title')} · <CompactNumber num={commentTotalNum} />
                </span>
              }
              onClose={() => popStack(PopupId.CommentFactsView)}
            />
          </div>
          <div className={styles.body}>
            <CommentList authorId={user?.userId} />
          </div>
          <footer className={styles.bar}>
            <CommentInputBar origin="follow_popup" userScene={userSceneName(app)} />
          </footer>
        </div>
      </CommentStoreProvider>
    </TrackingParamsProvider>
  )
}
