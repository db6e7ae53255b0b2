/*
 * Draws one entry of the credit history: picture, words, signed amount and, if it expires, the
 * time left. The raw record first passes through describeReward, and the picture, the words and
 * the tap target all work from the resulting view. Amount, unit and dates still come from the
 * record. The expiry is the server's time, so it is moved to the device's clock before it is
 * counted down. A row becomes a button only if there is something to open.
 */
import type { ReactNode } from 'react'
import { AppCardMedia } from '#/domain/apps/cards/AppCardMedia'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { useCanSeeProfiles } from '#/domain/people/canSeeProfiles'
import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import { path } from '#/foundation/api/path'
import type { RewardRecord } from '#/foundation/api/records/plans'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { DateTime, secondsToHms } from '#/foundation/util/DateTime'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { useTimeLeft } from '#/ui-kit/hooks/useTimeLeft'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import coin from '#brand/power_20_png.svg?url&no-inline'
import { describeReward, type RewardView } from './describeReward'
import styles from './RewardRow.module.css'
import { useDeviceTime } from './useDeviceTime'

const PICTURE_PX = 60
const AVATAR_PX = 48
const COIN_PX = 20
const DAY_SECONDS = 86_400
/** Bought, not given. */
const BOUGHT = 40

/** One entry of the credit history. */
export function RewardRow({ reward }: { reward: RewardRecord }) {
  const { value, unit, resourceType, createDate, expireDate } = reward
  const view = describeReward(reward)
  const open = useWayTo(view)
  // Hooks must run in the same order at every render, so an entry without an expiry date still
  // passes through both, with 0 as its deadline. The check for undefined on the next line keeps
  // such an entry from reading as expired.
  const secondsLeft = useTimeLeft(useDeviceTime(expireDate ? new DateTime(expireDate).valueOf() : 0))
  const isExpired = expireDate !== undefined && secondsLeft === 0

  const content = (
    <>
      <RewardPicture view={view} />
      <span className={styles.words}>
        <b>{view.title}</b>
        {view.detail && <bdi>{view.detail}</bdi>}
        <time dir="ltr">{new DateTime(createDate).format('MM/DD/YYYY HH:mm')}</time>
      </span>
      <span className={styles.sum}>
        <b className={classNames(isExpired && styles.expired)}>
          {!isExpired && <Coin isBought={resourceType === BOUGHT} />}
          <bdi>
            {view.sign}
            {formatNumber(value)}
            {unit?.charAt(0)}
          </bdi>
          {open && <SvgIcon icon="base-arrowRight" size={COIN_PX} className={styles.arrow} />}
        </b>
        {expireDate && !isExpired && (
          <span className={styles.left}>
            {i18n.get('CreditPlan_Expiresin_Text')} <bdi>{formatTimeLeft(secondsLeft)}</bdi>
          </span>
        )}
        {isExpired && <span className={styles.expired}>{i18n.get('CreditPlan_Expired_Text')}</span>}
      </span>
    </>
  )
  // Without a target the row is a plain div, so neither keyboard nor screen reader meets a button
  // that does nothing.
  if (!open) return <div className={styles.row}>{content}</div>
  return (
    <button type="button" className={styles.row} onClick={open}>
      {content}
    </button>
  )
}

/** What a tap opens, if anything. */
function useWayTo({ app, imageId, friend }: RewardView): (() => void) | undefined {
  // Asked before the returns below, because a hook may not be skipped depending on the entry.
  const canSeeFriends = useCanSeeProfiles()
  if (app) return () => openStack(PopupId.AppDetail, { data: app })
  if (imageId) return () => openInNewTab(path`/i/${imageId}`)
  // Where profiles may not be seen, the friend's name and picture still show, but the row can't be
  // tapped.
  if (friend && canSeeFriends) return () => openAuthorProfile(friend, 'app')
  return undefined
}

/**
 * Tries the most telling picture first: a sample of the app, then the friend's avatar, then the
 * view's own picture. An app without samples thus falls through to the picture of its kind of
 * reward.
 */
function RewardPicture({ view: { app, friend, picture, imageId } }: { view: RewardView }): ReactNode {
  const data = app && normalizeAppItem(app)
  if (data?.samples[0]) {
    return (
      <AppCardMedia image={data.samples[0]} data={data} width={PICTURE_PX} lazy className={styles.picture} />
    )
  }
  if (friend) {
    const { userId, userName, userImage } = friend
    return (
      <span className={styles.avatar}>
        <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
      </span>
    )
  }
  // For a rewarded image, describeReward has already put that image in place of the kind's
  // picture. The extra class goes by the image's id, not by whether its address could be built.
  return <BaseImage src={picture} alt="" className={classNames(styles.picture, imageId && styles.made)} />
}

/**
 * Bought credits get a vector icon 2 px larger than the shared coin size; all others get the coin
 * picture, sized by its class.
 */
function Coin({ isBought }: { isBought: boolean }) {
  if (isBought) return <SvgIcon icon="base-coin" size={COIN_PX + 2} />
  return <img src={coin} alt="" className={styles.coin} />
}

/**
 * Splits off whole days and leaves the rest to the clock. 93,784 seconds are 1 day and 7,384
 * seconds, so "1:" stands before the clock for 2 h 3 min 4 s. Below 86,400 seconds the days are
 * left out instead of shown as 0.
 */
function formatTimeLeft(seconds: number): string {
  const days = Math.floor(seconds / DAY_SECONDS)
  const clock = secondsToHms(seconds % DAY_SECONDS).join(':')
  return days > 0 ? `${days}:${clock}` : clock
}
