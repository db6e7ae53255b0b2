/*
 * Renders the row of buttons under a result and decides which of them fit. What is offered depends
 * on where the viewer was opened, on the kind of result and on whether it is published. Two
 * results are in play: the one handed in, and the one that betterOf picks from its pair. Saving,
 * posting, sharing and the details page take the picked one; enhancing and the way back to the app
 * take the one handed in.
 */
import { DownloadMenu } from '#/domain/runs/actions/DownloadMenu'
import { EnhanceButton } from '#/domain/runs/actions/EnhanceButton'
import { canBeMadeAgain, openAppAgain } from '#/domain/runs/actions/openAppAgain'
import { canBePosted, postResult } from '#/domain/runs/actions/postResult'
import { RemoveWatermarkButton } from '#/domain/runs/actions/RemoveWatermarkButton'
import { type SaveOrigin, saveResult } from '#/domain/runs/actions/saveResult'
import { shareResult } from '#/domain/runs/actions/shareResult'
import { isPublished, usePicture } from '#/domain/runs/livePictures'
import { betterOf } from '#/domain/runs/model/readPairs'
import { isAppKind, type Result } from '#/domain/runs/model/readResult'
import { reportSharePress } from '#/domain/share/reportSharePress'
import { path } from '#/foundation/api/path'
import { PUBLISHED } from '#/foundation/api/records/published'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { TrackClickClass } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import styles from './ViewerActions.module.css'

interface ViewerActionsProps {
  result: Result
  /** Where it was opened, as events name it. */
  origin: SaveOrigin
}

/** Everything that can be done with a result of one's own, in a row on night. Without room, signs stand for words. */
export function ViewerActions({ result, origin }: ViewerActionsProps) {
  const shown = betterOf(result)
  // Opened from the tasks, a result can be shared whatever the state of its app, and events call
  // the place "big_image".
  const isOfTasks = origin === 'task'
  // One published picture of the pair is enough. Both hooks sit in an array because joining them
  // with || would skip the second one at times, and hooks have to run in the same order on every
  // render. Posting and the details menu exclude each other through this value.
  const isPosted = [usePicture(result), usePicture(shown)].some(isPublished)
  // Whoever is shown a result is led to its app: that must be there for them.
  const isShareable = isOfTasks || result.appInfo?.state === PUBLISHED
  // These words are also the buttons' aria-labels, so a button keeps its name when its text is
  // hidden.
  const save = i18n.get('Business_Download_Action')
  const share = i18n.get('Business_Share_Action')
  const post = i18n.get('ResultPage_Post_Button')
  const more = i18n.get('Business_More_Action')
  // An empty shortId falls back to the id as well, since || is used here and not ??.
  const seeDetails = () => openInNewTab(path`/i/${shown.shortId || shown.id}`)

  function press() {
    const { id, appId, appInfo } = result
    // The id stands after the spread so that it wins over one in appInfo. Without appInfo the
    // spread adds nothing and the id is still sent.
    reportSharePress(isOfTasks ? 'big_image' : 'image_detail_share_button', { ...appInfo, id: appId }, id)
    // The report names the result handed in, but what is shared is the better one.
    shareResult(shown, false, origin)
  }

  return (
    <div className={styles.bar}>
      {/* Elsewhere one comes from the app, or its name stands beside the result. */}
      {origin === 'profile' && canBeMadeAgain(result) && (
        <Button type="dark_secondary" size="small" icon="base-apps" onClick={() => openAppAgain(result)}>
          {i18n.get('Rank_More_UseApp')}
        </Button>
      )}
      <DownloadMenu picture={result} position="top" onSave={() => void saveResult(shown, origin)}>
        <Button
          type="dark_secondary"
          size="small"
          icon="base-download"
          aria-label={save}
          className={TrackClickClass.LOGIN_DOWNLOAD}
        >
          {save}
        </Button>
      </DownloadMenu>
      {isAppKind(result.kind) && (
        <EnhanceButton result={result} type="dark_secondary" origin={isOfTasks ? 'big_image' : origin} />
      )}
      {isAppKind(result.kind) && result.isWatermarkImage && !result.isVideo && (
        <RemoveWatermarkButton type="dark_secondary" />
      )}
      {!isPosted && canBePosted(result) && (
        <Button
          type="dark_secondary"
          size="small"
          icon="base-post"
          aria-label={post}
          onClick={() => postResult(shown)}
        >
          {post}
        </Button>
      )}
      {isShareable && (
        <Button type="dark_primary" size="small" icon="base-share" onClick={press}>
          {share}
        </Button>
      )}
      {isPosted && (
        <DropdownMenu
          position="top"
          aria-label={more}
          entries={[
            {
              key: 'details',
              title: i18n.get('Business_ComfrimPublishSeeDetails_Link'),
              onSelect: seeDetails,
            },
          ]}
        >
          <Button type="dark_secondary" size="small" icon="base-more" aria-label={more} />
        </DropdownMenu>
      )}
    </div>
  )
}
