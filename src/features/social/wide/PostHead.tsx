/*
 * Renders the bar of a post: its author on the left of the markup, then sharing, downloading,
 * liking, creating and closing. The counts come from the post and its first resource, and CountOr
 * turns each into a number or a word. The component keeps only the state of a running share;
 * likes, saves and share counts go to the domain functions.
 */
import { useState } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { requireLogin } from '#/account/requireLogin'
import { livePosts } from '#/domain/posts/livePosts'
import type { PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { DownloadMenu } from '#/domain/runs/actions/DownloadMenu'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { createShareActions } from '#/domain/share/createShareActions'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { ClosePage } from '#/wide-kit/ClosePage'
import { describePost } from '../posts/describePost'
import styles from './PostPage.module.css'

interface PostHeadProps {
  post: PostView
  /** Without it, no app can make something similar. */
  onCreate?: () => void
}

/** Whose post it is, and what can be done with it. Stays in sight while the page scrolls. */
export function PostHead({ post, onCreate }: PostHeadProps) {
  const [isSharing, setIsSharing] = useState(false)
  // Only the first resource counts. A post without one gets no download menu, while the other
  // buttons remain.
  const picture = post.resources[0]?.resource

  // Sets the flag before waiting, so the button shows its loading state while sharePost runs.
  async function share() {
    setIsSharing(true)
    await createShareActions().sharePost({
      ...describePost(post, 'post_detail_click'),
      shareWay: 'copyUrl',
      // Handed over for sharePost to call, so a click by itself adds nothing. The number shown
      // comes from the post prop and changes when the parent passes an updated post.
      inEffect: () => livePosts.add(post.id, { shareTotal: 1 }),
    })
    setIsSharing(false)
  }

  // Saving goes through requireLogin first, whereas a like goes straight to pressPostLike. The
  // download count belongs to the picture, the share and like counts to the post.
  return (
    <header className={styles.head}>
      <Author post={post} />
      <div className={styles.actions}>
        <Button
          type="function"
          size="small"
          icon="base-share"
          title={i18n.get('Business_Share_Action')}
          loading={isSharing}
          onClick={() => void share()}
        >
          <CountOr count={post.shareTotal} label={i18n.get('Business_Share_Action')} />
        </Button>
        {picture && (
          <DownloadMenu
            isWatermarkImage={picture.isWatermarkImage}
            onSave={() => requireLogin('none', () => void saveResult(picture))}
          >
            <Button
              type="function"
              size="small"
              icon="base-download"
              title={i18n.get('Business_Download_Action')}
            >
              <CountOr count={picture.downloadTotal} label={i18n.get('Business_Download_Action')} />
            </Button>
          </DownloadMenu>
        )}
        <Button
          type="function"
          size="small"
          title={i18n.get('Business_Like_Action')}
          aria-pressed={post.isLiked}
          onClick={() => pressPostLike(post)}
        >
          <span className={styles.like}>
            <LikeHeart isLiked={post.isLiked} size={14} />
            <CountOr count={post.likeTotal} label={i18n.get('Business_Like_Action')} />
          </span>
        </Button>
        {onCreate && (
          <Button size="small" onClick={onCreate}>
            {i18n.get('Business_CreateTheSame_Action')}
          </Button>
        )}
        <ClosePage id={PopupId.PostDetail} className={styles.close} />
      </div>
    </header>
  )
}

/** A button names itself until there is something to count. */
function CountOr({ count, label }: { count?: number; label: string }) {
  // Zero and undefined both give the plain label. With a count of 3, the label stays in the markup
  // next to the number, so the button's text is never a bare figure.
  if (!count) return label
  return (
    <>
      <span className={styles.hidden}>{label}</span>
      <CompactNumber num={count} />
    </>
  )
}

/**
 * Builds the avatar, name and date once and wraps them in a link or a plain span, depending on the
 * viewer.
 */
function Author({ post }: { post: PostView }) {
  const { user, publishDate } = post
  const isRestricted = useIsOtherUser()
  // The bdi element keeps a name written right to left from reordering the text around it. A post
  // without a publish date simply has no date line.
  const face = (
    <>
      <UserAvatar size={44} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <span className={styles.who}>
        <h1 className={styles.name}>
          <bdi>{user.userName}</bdi>
        </h1>
        {publishDate && <span className={styles.date}>{new DateTime(publishDate).show()}</span>}
      </span>
    </>
  )
  // These viewers see who the author is but get no way to the profile.
  if (isRestricted) return <span className={styles.author}>{face}</span>
  // With tab 'post', the address built for PersonalPopup ends in /post instead of the default
  // /app.
  return (
    <ScreenLink to={PopupId.PersonalPopup} params={{ user, tab: 'post' }} className={styles.author}>
      {face}
    </ScreenLink>
  )
}
