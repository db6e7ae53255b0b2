/*
 * Fills the hover card of the signed-in user with the profile link, plan, totals and account menu.
 * It draws at once from the stores and asks for fresh user info on mount; if that fails, the error
 * is dropped and the stored values stay on show. useAccountMenu supplies the rows, and MenuRow
 * turns each into a link, a button or a nested list. Links are closed over by one click handler on
 * the card, whereas action buttons call close themselves.
 */
import { useEffect } from 'react'
import { refreshUserInfo } from '#/account/refreshUserInfo'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { showEndDate } from '#/domain/plans/describeEnd'
import type { UserInfo } from '#/foundation/api/records/people'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { CountBadge } from '#/ui-kit/feedback/CountBadge'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { HoverCard } from '#/wide-kit/HoverCard'
import menu from '#/wide-kit/menu.module.css'
import { type AccountMenuRow, useAccountMenu } from './accountMenu'
import { PlanTag } from './PlanTag'
import styles from './UserCard.module.css'

const AVATAR_PX = 64

/** Who is signed in, and what belongs to the account. */
export function UserCard({ close }: { close: () => void }) {
  // The cast relies on the card being opened only for someone signed in, as NavUserArea does after
  // checking the user id.
  const user = useUserStore(state => state.userState) as UserInfo
  // Takes the whole credits state, so any change in that store draws the card anew.
  const { isVIP, currentBilling } = useCreditsStore(state => state)
  const rows = useAccountMenu()
  // Apps and posts have come and gone since the page was loaded.
  useEffect(() => void refreshUserInfo().catch(() => {}), [])
  // The tab serves both as the React key and as the profile tab the link opens. A total that
  // hasn't arrived counts as 0.
  const counts: [number, TextKey, 'app' | 'post'][] = [
    [user.appTotal ?? 0, 'Profile_Creators_Text', 'app'],
    [user.workTotal ?? 0, 'Profile_Posts_Text', 'post'],
  ]
  // The handler looks from the pressed element up to the nearest link, so pressing an icon or a
  // number inside a link closes the card too. Buttons find no link and pass through without
  // closing it.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: presses on what stands inside.
    <div className={styles.card} onClick={event => (event.target as Element).closest('a') && close()}>
      <ScreenLink to={PopupId.PersonalPopup} params={{ user, tab: 'app' }} className={styles.person}>
        <UserAvatar size={AVATAR_PX} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
        <bdi className={styles.name}>{user.userName}</bdi>
      </ScreenLink>
      {isVIP && <PlanTag billing={currentBilling} />}
      {currentBilling.cancel && (
        <p className={styles.end}>
          {i18n.get('Business_Subscription_Valid_Until')}: <bdi>{showEndDate(currentBilling.endDate)}</bdi>
        </p>
      )}
      <div className={styles.counts}>
        {counts.map(([count, name, tab]) => (
          <ScreenLink key={tab} to={PopupId.PersonalPopup} params={{ user, tab }}>
            <CompactNumber num={count} className={styles.count} />
            {i18n.get(name)}
          </ScreenLink>
        ))}
      </div>
      <ul className={classNames(menu.menu, styles.menu)}>
        {rows.map(row => (
          <li key={row.name}>
            <MenuRow row={row} close={close} />
          </li>
        ))}
      </ul>
    </div>
  )
}

/**
 * Picks the form of a row by what it carries: url wins over choices, and choices win over open. A
 * row with none of them is still a button that just closes the card.
 */
function MenuRow({ row, close }: { row: AccountMenuRow; close: () => void }) {
  const { name, icon, url, noFollow, count = 0, open, choices, choose } = row
  // The same icon, name and count appear in all three forms. A row without a count passes 0 to the
  // badge.
  const face = (
    <>
      <SvgIcon icon={icon} size={16} />
      <span className={styles.rowName}>{name}</span>
      <CountBadge count={count} />
    </>
  )
  if (url) {
    // With noFollow this gives "nofollow noopener noreferrer". The last two keep the new tab from
    // reaching this window and from learning the referring address. Closing is left to the card's
    // click handler, as this is a link.
    const rel = `${noFollow ? 'nofollow ' : ''}noopener noreferrer`
    return (
      <a href={url} target="_blank" rel={rel} className={menu.row}>
        {face}
      </a>
    )
  }
  if (!choices) {
    // Closes the card first, so it isn't left lying open when the popup or logout begins.
    const press = () => {
      close()
      open?.()
    }
    return (
      <button type="button" className={menu.row} onClick={press}>
        {face}
      </button>
    )
  }
  // A press here doesn't close the user card: the nested card ignores the close it could take, and
  // its buttons only call choose. The row itself shows the label of the chosen entry, or nothing
  // if none is chosen.
  return (
    <HoverCard
      label={name}
      position="lt"
      offset={8}
      isOnlyTrigger
      className={classNames(menu.menu, styles.choices)}
      card={() =>
        choices.map(({ label, value, isChosen }) => (
          <button
            key={value}
            type="button"
            lang={value}
            aria-pressed={isChosen}
            className={menu.row}
            onClick={() => choose?.(value)}
          >
            <bdi className={styles.rowName}>{label}</bdi>
            {isChosen && <SvgIcon icon="base-check" size={16} />}
          </button>
        ))
      }
    >
      <button type="button" className={menu.row}>
        {face}
        <bdi className={styles.value}>{choices.find(({ isChosen }) => isChosen)?.label}</bdi>
        <SvgIcon icon="base-arrowRight" size={14} />
      </button>
    </HoverCard>
  )
}
