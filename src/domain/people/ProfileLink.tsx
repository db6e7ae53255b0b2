/*
 * Wraps its children in a link to a profile, or in a plain span with the same class when profiles
 * can't be opened. The choice is made on each render, and openAuthorProfile repeats the check at
 * the press.
 */
import type { ReactNode } from 'react'
import type { UserBrief } from '#/foundation/api/records/people'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { useCanSeeProfiles } from './canSeeProfiles'
import { openAuthorProfile, type ProfileTab } from './openAuthorProfile'

interface ProfileLinkProps {
  user: UserBrief
  tab: ProfileTab
  className: string
  children: ReactNode
}

/** Leads to somebody's profile. Where that can't be opened, a press belongs to what lies around. */
export function ProfileLink({ user, tab, className, children }: ProfileLinkProps) {
  // The span has no click handler, so the press bubbles on to the surrounding element.
  if (!useCanSeeProfiles()) return <span className={className}>{children}</span>
  return (
    <ScreenLink
      to={PopupId.PersonalPopup}
      params={{ user, tab }}
      className={className}
      onOpen={() => openAuthorProfile(user, tab)}
    >
      {children}
    </ScreenLink>
  )
}
