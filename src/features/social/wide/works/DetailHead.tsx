/*
 * Makes the head of a detail page, with the author on one side and the actions and close button on
 * the other, along with the buttons that pages can put there. DetailHead places whatever buttons
 * it is given as children. Sharing and liking are left to callbacks of the caller, while saving is
 * done here: it asks for a login, saves the picture, and then has the download counted. The share
 * and save buttons show their number through CountOr.
 */
import { type ReactNode, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useCanSeeProfiles } from '#/domain/people/canSeeProfiles'
import type { PostImage } from '#/domain/posts/model/postResources'
import { DownloadMenu } from '#/domain/runs/actions/DownloadMenu'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { livePictures, usePicture } from '#/domain/runs/livePictures'
import type { DateText } from '#/foundation/api/records/common'
import type { UserBrief } from '#/foundation/api/records/people'
import { resultApi } from '#/foundation/api/resultApi'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { ClosePage } from '#/wide-kit/ClosePage'
import styles from './details.module.css'

interface DetailHeadProps {
  /**
   * Handed on to ClosePage, so it has to be the id of the page that this head stands on.
   */
  id: PopupId.PostDetail | PopupId.PicturePage
  user: UserBrief
  /** When it was shown to others. */
  date?: DateText
  children: ReactNode
}

/** Whose work it is, and what can be done with it. Stays in sight while the page scrolls. */
export const DetailHead = ({ id, user, date, children }: DetailHeadProps) => (
  <header className={styles.head}>
    <Author user={user} date={date} />
    <div className={styles.actions}>
      {children}
      <ClosePage id={id} className={styles.close} />
    </div>
  </header>
)

/**
 * Avatar, name and date are built once and then wrapped in either a link to the profile or a plain
 * span, so both cases show the same content.
 */
function Author({ user, date }: Pick<DetailHeadProps, 'user' | 'date'>) {
  const canOpen = useCanSeeProfiles()
  const face = (
    <>
      <UserAvatar size={44} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <span className={styles.who}>
        <h1 className={styles.name}>
          <bdi>{user.userName}</bdi>
        </h1>
        {date && <span className={styles.date}>{new DateTime(date).show()}</span>}
      </span>
    </>
  )
  // Without the right to see profiles there is no link at all, rather than one that leads nowhere.
  if (!canOpen) return <span className={styles.author}>{face}</span>
  return (
    <ScreenLink to={PopupId.PersonalPopup} params={{ user, tab: 'post' }} className={styles.author}>
      {face}
    </ScreenLink>
  )
}

export function ShareButton({ count, onShare }: { count?: number; onShare: () => Promise<void> }) {
  const [isSharing, setIsSharing] = useState(false)

  // The button shows as loading from the press until the promise of onShare resolves, so onShare
  // should resolve only when sharing is over.
  async function share() {
    setIsSharing(true)
    await onShare()
    setIsSharing(false)
  }

  const label = i18n.get('Business_Share_Action')
  return (
    <Button
      type="function"
      size="small"
      icon="base-share"
      title={label}
      loading={isSharing}
      onClick={() => void share()}
    >
      <CountOr count={count} label={label} />
    </Button>
  )
}

/** Saves somebody's picture, and counts that for all who look at it. */
async function saveWork(picture: PostImage): Promise<void> {
  // If nothing was saved, nothing is counted either.
  if (!(await saveResult(picture))) return
  // The picture is saved by now, so a failed count is no reason to trouble anyone: the error
  // becomes undefined, the check of the code fails, and livePictures is left as it is.
  const reply = await resultApi.countFullDownload(picture.id).catch(() => undefined)
  if (reply?.code === 0) livePictures.add(picture.id, { downloadTotal: 1 })
}

export function SaveButton({ picture: record }: { picture: PostImage }) {
  // The number on the button and the picture to be saved both come from what usePicture returns,
  // not from the prop itself.
  const picture = usePicture(record)
  const [isSaving, setIsSaving] = useState(false)
  const label = i18n.get('Business_Download_Action')

  // Shows the button as loading through both steps, the saving and the counting after it.
  async function save() {
    setIsSaving(true)
    await saveWork(picture)
    setIsSaving(false)
  }

  // The save begins inside the callback given to requireLogin, so the button doesn't show as
  // loading before that callback runs.
  return (
    <DownloadMenu picture={picture} onSave={() => requireLogin('none', () => void save())}>
      <Button
        type="function"
        size="small"
        icon="base-download"
        title={label}
        loading={isSaving}
        className={TrackClickClass.LOGIN_DOWNLOAD}
      >
        <CountOr count={picture.downloadTotal} label={label} />
      </Button>
    </DownloadMenu>
  )
}

interface LikeButtonProps {
  work: { isLiked: boolean; likeTotal: number }
  onPress: () => void
  className?: string
}

/**
 * Keeps no state of its own: heart, number and aria-pressed follow work, so a press shows only
 * when the parent passes a changed one. A likeTotal of 0 shows the word in place of a number.
 */
export function LikeButton({ work: { isLiked, likeTotal }, onPress, className }: LikeButtonProps) {
  const label = i18n.get('Business_Like_Action')
  return (
    <Button
      type="function"
      size="small"
      title={label}
      aria-pressed={isLiked}
      className={className}
      onClick={onPress}
    >
      <span className={styles.like}>
        <LikeHeart isLiked={isLiked} size={14} />
        {likeTotal ? (
          <CompactNumber num={likeTotal} />
        ) : (
          // The heart says it already.
          <span className={styles.word} aria-hidden>
            {label}
          </span>
        )}
      </span>
    </Button>
  )
}

/** A button names itself until there is something to count. */
export function CountOr({ count, label }: { count?: number; label: string }) {
  // Both undefined and 0 end here, so a button never shows a zero. From 1 on the number is shown,
  // and the label stays beside it under the hidden style.
  if (!count) return <span className={styles.word}>{label}</span>
  return (
    <>
      <span className={styles.hidden}>{label}</span>
      <CompactNumber num={count} />
    </>
  )
}
