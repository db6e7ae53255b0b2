/*
 * Puts the author, a follow button and the actions for a post into the page header. Author data
 * comes from `usePerson`, so following someone elsewhere on the page can change what is shown
 * here. Which action button appears depends on both the platform and whose post it is: inside the
 * app, posts of others get a direct report button, and all other cases get the menu.
 */
import { useState } from 'react'
import { useIsMyself } from '#/account/useUserStore'
import { AuthorLink } from '#/domain/people/AuthorLink'
import { FollowButton } from '#/domain/people/follow/FollowButton'
import { isFollowed } from '#/domain/people/follow/FollowRelation'
import { usePerson } from '#/domain/people/livePeople'
import type { PostView } from '#/domain/posts/model/postResources'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { createShareActions } from '#/domain/share/createShareActions'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { describePost } from './describePost'
import styles from './PostDetail.module.css'

interface PostDetailHeadProps {
  post: PostView
  /**
   * True also while a preloaded post is already on show, so a post alone does not mean that
   * everything about it is known.
   */
  isLoading: boolean
  origin?: string
  goBack: () => void
}

/** Who wrote a post, and what else can be done with it. */
export function PostDetailHead({ post, isLoading, origin, goBack }: PostDetailHeadProps) {
  // The live record is used from here on in place of `post.user`, for the follow state and the ids
  // alike.
  const author = usePerson(post.user)
  const isOwn = useIsMyself(author.userId)
  // Guards against a second share and marks the button as busy.
  const [isSharing, setIsSharing] = useState(false)
  // All four must hold. While loading, the button is held back, since the follow state may not be
  // known yet and the button would flash. One's own posts, authors who forbid it and people
  // already followed get none.
  const canFollow = !isLoading && !isOwn && !author.forbiddenFollow && !isFollowed(author.followType)

  async function share() {
    // A press while the first share is still being prepared is dropped.
    if (isSharing) return
    setIsSharing(true)
    // The post is described at the time of the press, so the share carries its current state and
    // origin.
    await createShareActions().sharePost(describePost(post, origin))
    setIsSharing(false)
  }

  // Used inside the app only; in a browser, reporting is reached through the menu, which opens an
  // external form.
  function report() {
    openStack(PopupId.ReportContentPopup, {
      colorMode: 'light',
      type: ReportResourceType.Post,
      resourceId: post.id,
      authorId: author.userId,
    })
  }

  // For example, one's own post inside the app gets the menu, where it can be deleted, and so does
  // anybody's post in a browser.
  return (
    <Header
      onBack={goBack}
      end={
        <>
          <HeaderButton
            icon="base-share"
            aria-label={i18n.get('Business_Share_Action')}
            aria-busy={isSharing}
            onClick={() => void share()}
          />
          {platform.isInApp && !isOwn ? (
            <HeaderButton icon="base-report" aria-label={i18n.get('Common_Report_Action')} onClick={report} />
          ) : (
            <HeaderButton
              icon="base-more"
              aria-label={i18n.get('Business_More_Action')}
              onClick={() => openStack(PopupId.PostAction, { post })}
            />
          )}
          <TaskEntranceButton />
        </>
      }
    >
      <h1 className={styles.author}>
        <AuthorLink user={author} tab="favorite-app" />
      </h1>
      {canFollow && <FollowButton person={author} from="post_detail" size="mini" />}
    </Header>
  )
}
